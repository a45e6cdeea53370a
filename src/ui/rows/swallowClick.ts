/** Keeps the end of a swipe from pressing the row. Does nothing here: on phones a swipe doesn't end in a press. */
export const swallowClick = (): void => undefined
