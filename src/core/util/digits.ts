/** Writes a number with at least two digits, such as "07". */
export const twoDigits = (number: number): string => String(number).padStart(2, '0')
