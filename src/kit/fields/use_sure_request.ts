import { useEffect, useEffectEvent, useState } from 'react';
import { type SureRequest, unheardOr } from '../../util/sure_request';

/**
 * The `SureRequest` of a form. One of the same name of which nobody has heard yet is asked after when the
 * form opens again, and whenever the page has loaded anew what tells of it (`now`). Once it is there
 * `arrived` says so and clears the form, as after a success: only what is written from then on is sent.
 */
export function useSureRequest<Sent, Reply, Found, State>(
  name: string,
  make: () => SureRequest<Sent, Reply, Found, State>,
  arrived: (found: Found) => void,
  now?: State,
): SureRequest<Sent, Reply, Found, State> {
  const [request] = useState(() => unheardOr(name, make));
  const tell = useEffectEvent((found: Found | null) => {
    if (found) arrived(found);
  });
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
  }, [request]);
  useEffect(() => {
    if (now !== undefined) tell(request.learn(now));
  }, [request, now]);
  return request;
}
