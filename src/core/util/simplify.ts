/** Capitals and blanks, which a phone's keyboard adds by itself, don't matter to a search. */
export const simplify = (text: string): string => text.replace(/\s/g, '').toLowerCase()
