import { useState } from 'react';

/** A picture from the web or from within the document. Addresses of the client's own are none. */
export function HtmlImage({ source, label }: { source: string; label: string }) {
  const [failed, setFailed] = useState<string | null>(null);
  const inside = source.startsWith('data:image/');
  const address = inside ? embedded(source) : source;
  if (!address) return null;
  if (failed === source || !(inside || /^https?:\/\//i.test(source))) {
    return <span className="html-no-image">ছবিটি লোড হয়নি</span>;
  }
  return (
    <img
      className="html-image"
      src={address}
      alt={label}
      referrerPolicy="no-referrer"
      onError={() => setFailed(source)}
    />
  );
}

/** The picture's data as a browser takes it, however it is marked; nothing when it is not Base64. */
function embedded(source: string): string | null {
  try {
    const data = decodeURIComponent(source.slice(source.indexOf(',') + 1)).trim();
    atob(data);
    const [kind] = source.split(/[;,]/, 1);
    return `${kind};base64,${data}`;
  } catch {
    return null;
  }
}
