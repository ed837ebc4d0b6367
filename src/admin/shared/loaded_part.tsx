import type { ReactNode } from 'react';
import { Spinner } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { Loaded, type Loading } from '../../kit/page/load';
import { PartFailure } from './part_failure';

/** One part of a page that is loaded by itself. A failure is shown in its place, and the other parts stay. */
export function LoadedPart<T>(props: { of: Loading<T>; children: (value: T) => ReactNode }) {
  const { is } = props.of.state;
  if (is === 'loaded') return <Loaded {...props} />;
  return is === 'failed' ? (
    <PartFailure of={props.of} />
  ) : (
    <Row justify="center" minHeight={80}>
      <Spinner color="primary" />
    </Row>
  );
}
