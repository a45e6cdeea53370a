const arabicZero = 0x660

/** Keyboards have figures and the decimal point in several ways. */
export const toPlainFigures = (text: string): string =>
  text.replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) - arabicZero)).replace(/[,٫]/g, '.')
