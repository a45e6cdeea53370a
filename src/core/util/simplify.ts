/** Removes capitals and blanks, which don't matter to a search. */
export const simplify = (text: string): string => text.replace(/\s/g, '').toLowerCase()
