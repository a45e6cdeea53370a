/** How long a press is good for, in ms. */
export const pressLifetime = 10_000

/**
 * Whether the user still expects what they have asked for at `pressedAt`, by the clock: a phone's timers stand still while it
 * sleeps. Ask it after each wait between a press and its command. Changes that take several requests have a longer `lifetime`.
 */
export const isExpected = (pressedAt: number, lifetime = pressLifetime): boolean => Date.now() < pressedAt + lifetime
