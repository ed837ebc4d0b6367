interface Size {
  width: number;
  height: number;
}

interface Picture extends Size {
  type: 'image/png' | 'image/jpeg';
}

const PNG = 0x89504e47;

/** What a JPEG or PNG picture is by its own bytes, and its size in pixels as it is stored; null for anything else. */
export function pictureIn(bytes: Uint8Array): Picture | null {
  const data = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  try {
    if (data.getUint32(0) === PNG) {
      return { type: 'image/png', width: data.getUint32(16), height: data.getUint32(20) };
    }
    return data.getUint16(0) === 0xffd8 ? { type: 'image/jpeg', ...jpegSize(data) } : null;
  } catch {
    // It ends before its size.
    return null;
  }
}

/** Goes from segment to segment until one tells of the frame. */
function jpegSize(data: DataView): Size {
  let at = 2;
  for (;;) {
    const marker = data.getUint8(at + 1);
    const tells = marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker);
    if (tells) return { height: data.getUint16(at + 5), width: data.getUint16(at + 7) };
    at += 2 + data.getUint16(at + 2);
  }
}
