/**
 * In ms. A task lasts as long as its work: without one the phone stops the program's timers, or the program. It ends those
 * that take longer.
 */
export const longestTask = 20_000
