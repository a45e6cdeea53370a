import { writeNumber } from '../../core/texts/I18n'

/** Shows a typed number in its field with the language's decimal sign: "2,5". The stored number keeps its point. */
export const writeTyped = (number: string): string => number.replace('.', writeNumber('0.0').charAt(1))
