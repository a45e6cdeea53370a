/** Does nothing: on phones a swipe doesn't end in a press. */
export const swallowClick = (): void => undefined
