/** The bars around the client take its colour. */
export function colorSystemBars(colour: string): void {
  document.querySelector('meta[name=theme-color]')?.setAttribute('content', colour);
}
