import './paper_picture.css';
import { useEffect, useState } from 'react';
import { Button, Spinner } from '../../kit/look/button';
import { Text } from '../../kit/look/text';
import { Zoomable } from '../../kit/look/zoomable';

/** A page of a question paper, whole; fingers make it larger. */
export function PaperPicture({
  url,
  failure = 'প্রশ্নপত্রটি খোলা গেল না — আবার চেষ্টা করুন।',
  label = 'প্রশ্নপত্রের পাতা',
}: {
  url: string;
  failure?: string;
  /** What it shows, for people who hear the page. */
  label?: string;
}) {
  const [state, setState] = useState<'coming' | 'there' | 'failed'>('coming');
  // Without an address a browser neither brings a picture nor says that there is none.
  const hasFailed = state === 'failed' || !url;
  useEffect(() => {
    if (!hasFailed) return;
    // An exam's clock may be running: the picture is asked for again as soon as there is a line.
    const tryAgain = () => setState('coming');
    window.addEventListener('online', tryAgain);
    return () => window.removeEventListener('online', tryAgain);
  }, [hasFailed]);

  if (hasFailed) {
    return (
      <div className="paper-picture">
        <Text align="center">{failure}</Text>
        {url && (
          <Button kind="outlined" fit onPress={() => setState('coming')}>
            আবার চেষ্টা
          </Button>
        )}
      </div>
    );
  }
  return (
    <div className="paper-picture">
      <Zoomable>
        <img
          src={url}
          alt={label}
          hidden={state === 'coming'}
          onLoad={() => setState('there')}
          onError={() => setState('failed')}
        />
      </Zoomable>
      {state === 'coming' && <Spinner color="primary" />}
    </div>
  );
}
