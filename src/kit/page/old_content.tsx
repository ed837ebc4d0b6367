import './old_content.css';
import { createContext, useContext, useEffectEvent, useLayoutEffect } from 'react';
import { errorMessage } from '../../util/failure';
import type { Value } from '../../util/value';
import { Button } from '../look/button';
import { ResponsiveCenter, Row } from '../look/layout';
import { Text } from '../look/text';
import { useValue } from '../look/use_value';
import type { Loading } from './load';
import { SeenContext } from './page_context';

export type Old = Pick<Loading<unknown>, 'failure' | 'reload'>;

/** All that is old on a page. */
export const OldThingsContext = createContext<Value<readonly Old[]> | null>(null);

/**
 * Tells of content that stands on though it was asked for anew, where that has failed. On a page it does so at
 * the top, once for all that is old there; a dialog shows it in its own place.
 */
export function OldContent({ of }: { of: Old }) {
  const page = useContext(OldThingsContext);
  const isSeen = useContext(SeenContext);
  const { failure } = of;
  const reload = useEffectEvent(() => of.reload());
  useLayoutEffect(() => {
    if (page && isSeen && failure) return addTo(page, { failure, reload: () => reload() });
  }, [page, isSeen, failure]);
  return !page && failure ? <Strip all={[of]} /> : null;
}

function addTo(all: Value<readonly Old[]>, own: Old): () => void {
  all.now = [...all.now, own];
  return () => {
    all.now = all.now.filter((one) => one !== own);
  };
}

/** The place for it at the top of a page. */
export function OldNotice({ of }: { of: Value<readonly Old[]> }) {
  const all = useValue(of);
  return all.length > 0 && <Strip all={all} />;
}

const Strip = ({ all }: { all: readonly Old[] }) => (
  <div className="k-old-content">
    <ResponsiveCenter maxWidth={760} padding={[4, 16]}>
      <Row gap={16}>
        <Text size={13.5} color="marked">
          {`${errorMessage(all[0]!.failure)}\nনিচে আগের তথ্য।`}
        </Text>
        <Button
          kind="text"
          small
          fit
          onPress={() => Promise.all(all.map(({ reload }) => reload()))}
        >
          আবার চেষ্টা
        </Button>
      </Row>
    </ResponsiveCenter>
  </div>
);
