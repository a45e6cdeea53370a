/** The functions for the hours of a rule, under the path from which the temperature switches import them. */
export * from '../../../things/timers/window'
