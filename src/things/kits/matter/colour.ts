// Converts colours between the screen and Matter lights.

export interface Rgb {
  r: number
  g: number
  b: number
}
export interface Xyz {
  X: number
  Y: number
  Z: number
}
/** Chromaticity on the lights' scale. The sum restores the brightness of the picked colour, which the light doesn't store. */
export interface Chromaticity {
  currentX: number
  currentY: number
  currentZ: number
  currentSumXYZ: number
}

/** Lights store each chromaticity as a number of this many parts. */
const scale = 65536

/** Converts a colour of full brightness. Hue is in degrees, saturation in percent. */
export function hsvToRgb(hue: number, saturation: number): Rgb {
  const s = saturation / 100
  const turn = (((hue % 360) + 360) % 360) / 60 // a light may report more than 360 degrees
  const sector = Math.floor(turn)
  const part = turn - sector
  const [p, q, t] = [1 - s, 1 - part * s, 1 - (1 - part) * s]
  const channels = [[1, t, p], [q, 1, p], [p, 1, t], [p, q, 1], [t, p, 1], [1, p, q]][sector]! // prettier-ignore
  const [r, g, b] = channels.map((channel) => Math.trunc(255 * channel))
  return { r: r!, g: g!, b: b! }
}

function getHue(r: number, g: number, b: number): number {
  const max = Math.max(r, g, b)
  const range = max - Math.min(r, g, b)
  if (!range) return 0
  if (max === r) return (60 * (g - b)) / range + (g < b ? 360 : 0)
  return max === g ? (60 * (b - r)) / range + 120 : (60 * (r - g)) / range + 240
}
/** Returns hue in whole degrees, saturation and value in whole percent. */
export function rgbToHsv([r, g, b]: readonly [number, number, number]): { h: number; s: number; v: number } {
  const max = Math.max(r, g, b)
  const s = max ? 1 - Math.min(r, g, b) / max : 0
  return { h: Math.trunc(getHue(r, g, b)), s: Math.trunc(100 * s), v: Math.trunc((100 * max) / 255) }
}

/** Converts sRGB to XYZ (D65), each from 0 to 100. */
export function RGBtoXYZ(r: number, g: number, b: number): Xyz {
  const toLinear = (value: number) => {
    const c = value / 255
    return 100 * (c > 0.04045 ? ((c + 0.055) / 1.055) ** 2.4 : c / 12.92)
  }
  const [R, G, B] = [toLinear(r), toLinear(g), toLinear(b)]
  return {
    X: 0.4124 * R + 0.3576 * G + 0.1805 * B,
    Y: 0.2126 * R + 0.7152 * G + 0.0722 * B,
    Z: 0.0193 * R + 0.1192 * G + 0.9505 * B,
  }
}

const toLinearRgb = (X: number, Y: number, Z: number): [r: number, g: number, b: number] => {
  const [x, y, z] = [X / 100, Y / 100, Z / 100]
  return [
    3.2406 * x - 1.5372 * y - 0.4986 * z,
    -0.9689 * x + 1.8758 * y + 0.0415 * z,
    0.0557 * x - 0.204 * y + 1.057 * z,
  ]
}
/** Converts XYZ to sRGB. Colours that a screen can't show become the nearest one that it can. */
export function XYZtoRGB(X: number, Y: number, Z: number): Rgb {
  const toChannel = (linear: number): number => {
    const value = Math.trunc(255 * (linear > 0.0031308 ? 1.055 * linear ** (1 / 2.4) - 0.055 : 12.92 * linear))
    return Number.isNaN(value) ? 0 : Math.min(Math.max(value, 0), 255)
  }
  const [r, g, b] = toLinearRgb(X, Y, Z)
  return { r: toChannel(r), g: toChannel(g), b: toChannel(b) }
}

/** Converts a colour into the light's scale. */
export function XYZtoFinalXYZ({ X, Y, Z }: Xyz): Chromaticity {
  const sum = X + Y + Z
  const toPart = (value: number) => (value / sum) * scale
  return { currentX: toPart(X), currentY: toPart(Y), currentZ: toPart(Z), currentSumXYZ: sum }
}
/** Reverses `XYZtoFinalXYZ`. */
export function FinalXYZtoXYZ(currentX: number, currentY: number, currentZ: number, sum: number) {
  const toWhole = (part: number) => (sum * part) / scale
  return { finalX: toWhole(currentX), finalY: toWhole(currentY), finalZ: toWhole(currentZ) }
}

/** The brightest colour of a chromaticity, for a light that another app has set. */
export function chromaticityToRgb(currentX: number, currentY: number): Rgb {
  const { finalX, finalY, finalZ } = FinalXYZtoXYZ(currentX, currentY, scale - currentX - currentY, 100)
  const most = Math.max(...toLinearRgb(finalX, finalY, finalZ)) || 1
  return XYZtoRGB(finalX / most, finalY / most, finalZ / most)
}
