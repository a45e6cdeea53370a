/** Phones stop scrolling by themselves once the list takes the touch. */
export const holdTouchScroll =
  (_view: unknown, _holds: () => boolean): (() => void) =>
  () => {}
