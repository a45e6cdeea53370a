/** Keyboards have figures and the decimal point in several ways. The last half byte of a figure is its value in each. */
export const toPlainFigures = (text: string): string =>
  text.replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) % 16)).replace(/[,٫]/g, '.')
