/**
 * The time limit for what a widget asks the program to do, in ms. The phone ends tasks that take longer, and stops the program's
 * timers when there is none.
 */
export const longestTask = 20_000
