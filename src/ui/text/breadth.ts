/** Thai vowels and tone marks that stand above or below a letter. */
const marks = /[\u0e31\u0e34-\u0e3a\u0e47-\u0e4e]/g
const wide = /[\u2e80-\uffef]/g

/** How much room a text takes, counted in Latin letters: Chinese, Japanese and Korean ones are twice as wide. */
export const breadth = (text: string): number => text.replace(marks, '').replace(wide, 'mm').length
