/**
 * Resolves after the next frame has been drawn. A hidden page draws no frames, so a timer stands
 * in for it there.
 */
export function nextFrame(): Promise<void> {
  return new Promise((resolve) => {
    const late = setTimeout(resolve, 100);
    requestAnimationFrame(() => {
      clearTimeout(late);
      setTimeout(resolve);
    });
  });
}
