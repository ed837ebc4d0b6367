import { useEffect, useEffectEvent, useState } from 'react';
import { type Finding, type SureRequest, unheardOr } from '../../util/sure_request';
import { useReturn } from '../page/comeback';

/**
 * The `SureRequest` of a form. One of the same name of which nobody has heard yet is asked after when the
 * form opens again, when somebody comes back to it, and whenever the page has loaded anew what tells of it
 * (`now`). Once it is there `arrived` says so and clears the form, as after a success: only what is written
 * from then on is sent.
 */
export function useSureRequest<Sent, Reply, Found, State>(
  name: string,
  make: () => SureRequest<Sent, Reply, Found, State>,
  arrived: (found: Found) => void,
  now?: State,
): SureRequest<Sent, Reply, Found, State> {
  const [request] = useState(() => unheardOr(name, make));
  useHeard(request, arrived, now);
  return request;
}

/** Does what `useSureRequest` does after a lost answer, for a request that the page has already. */
export function useHeard<Found, State>(
  request: Pick<SureRequest<never, unknown, Found, State>, 'check' | 'learn'>,
  arrived: (found: Found) => void,
  now?: State,
): void {
  const tell = useEffectEvent((found: Finding<Found>) => {
    if (found && found !== 'maybe') arrived(found);
  });
  const [visits, setVisits] = useState(0);
  useReturn(() => setVisits(visits + 1));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each visit asks again
  useEffect(() => {
    let isHere = true;
    // Where that fails the next `send` looks first.
    request.check().then(
      (found) => isHere && tell(found),
      () => {},
    );
    return () => {
      isHere = false;
    };
  }, [request, visits]);
  useEffect(() => {
    if (now !== undefined) tell(request.learn(now));
  }, [request, now]);
}
