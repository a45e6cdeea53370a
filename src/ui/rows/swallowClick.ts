/** A finger that has moved a row presses nothing. */
export const swallowClick = (): void => undefined
