import { useEffect, useRef } from 'react';

/**
 * For work that goes on when the part of a page that began it may have gone: answers whether it still
 * stands there, covered or not.
 */
export function useIsHere(): () => boolean {
  const isHere = useRef(false);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);
  return () => isHere.current;
}
