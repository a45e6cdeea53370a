/** Removes accents and capitals, which many users leave out in a search: "buro" finds "Büro". */
export const withoutAccents = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f\u064b-\u0655]/g, '')
    .toLowerCase()

/** Removes accents, capitals and blanks, for searches by name. */
export const simplify = (text: string): string => withoutAccents(text).replace(/\s/g, '')
