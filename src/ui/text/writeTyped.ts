import { writeNumber } from '../../core/texts/I18n'

/** Writes a number that is being typed with the decimal sign of the language. The stored number keeps its point. */
export const writeTyped = (number: string): string => number.replace('.', writeNumber('0.0').charAt(1))
