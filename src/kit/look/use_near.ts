import { type RefObject, useEffect, useState } from 'react';

/** Whether the element has come in sight: what is heavy there is fetched only then. */
export function useNear(box: RefObject<Element | null>): boolean {
  const [isNear, setNear] = useState(false);
  useEffect(() => {
    if (isNear) return;
    const near = new IntersectionObserver((entries) => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) setNear(true);
    });
    near.observe(box.current!);
    return () => near.disconnect();
  }, [box, isNear]);
  return isNear;
}
