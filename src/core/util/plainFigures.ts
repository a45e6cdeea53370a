/** Replaces Arabic, Persian and full-width digits by 0 to 9. The last four bits of their codes are their values. */
export const toLatinFigures = (text: string): string =>
  text.replace(/[٠-٩۰-۹０-９]/g, (digit) => String(digit.charCodeAt(0) % 16))

/** Replaces all digits by 0 to 9 and all decimal signs by ".", as keyboards have them in several forms. */
export const toPlainFigures = (text: string): string => toLatinFigures(text).replace(/[,٫．，]/g, '.')
