// Converts the loudness of a room into a colour.

export interface SoundColor {
  r: number
  g: number
  b: number
  /** Percent. */
  br: number
}

// In decibels
const silence = 60
const loudest = 110
/** Smaller changes of the loudness are ignored. */
export const minChange = 0.7

/** Converts a colour: the hue is in degrees, saturation and value are from 0 to 1. */
export function _hsvToRgb(h: number, s: number, v: number): Omit<SoundColor, 'br'> {
  const sector = Math.floor((h / 60) % 6)
  const part = h / 60 - Math.floor(h / 60)
  const [p, q, t] = [v * (1 - s), v * (1 - part * s), v * (1 - (1 - part) * s)]
  const channels = [[v, t, p], [q, v, p], [p, v, t], [p, q, v], [t, p, v], [v, p, q]][sector]! // prettier-ignore
  const [r, g, b] = channels.map((channel) => Math.trunc(255 * channel))
  return { r: r!, g: g!, b: b! }
}

/** The colour for a loudness: dark if it is quiet, pale if it is soft, full if it is loud. The hue is random. */
export function getSoundColor(level: number, hue = Math.random() * 360): SoundColor {
  if (level < silence) return { r: 0, g: 0, b: 0, br: 1 }
  const part = level / loudest
  const [s, v] = part <= 0.6 ? [part ** 3, part ** 3] : part <= 0.75 ? [part ** 3, part] : [1, 1]
  return { ..._hsvToRgb(hue, s, v), br: 100 }
}
