import { writeNumber } from '../../core/texts/I18n'

/** A number in a field, perhaps half typed: it has the decimal sign of the labels around it, and stays plain behind it. */
export const writeTyped = (number: string): string => number.replace('.', writeNumber('0.0').charAt(1))
