/** The last half byte of a figure is its value in each way of writing it. */
export const toLatinFigures = (text: string): string =>
  text.replace(/[٠-٩۰-۹０-９]/g, (digit) => String(digit.charCodeAt(0) % 16))

/** Keyboards have figures and the decimal point in several ways. */
export const toPlainFigures = (text: string): string => toLatinFigures(text).replace(/[,٫．，]/g, '.')
