/** Thai vowels and tone marks that stand above or below a letter. */
const marks = /[\u0e31\u0e34-\u0e3a\u0e47-\u0e4e]/g
const wide = /[\u2e80-\uffef]/g

/** Estimates the width of a text in Latin letters. Chinese, Japanese and Korean characters count as two. */
export const breadth = (text: string): number => text.replace(marks, '').replace(wide, 'mm').length
