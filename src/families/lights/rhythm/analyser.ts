// Turns sound into light: each lamp gets one band of the spectrum, from low to high.

import FFT from 'fft.js'

export type Triple = [r: number, g: number, b: number]
/** The light of one lamp at one moment of a show. */
export interface LightNow {
  color: { RGB: Triple; Yxy: [Y: number, x: number, y: number] }
  /** Percent. */
  brightness: number
  /** Strength of the lamp's band compared with its loudest moment, 0 to 1. */
  energy: number
}

// How sensitive a show is to quiet music.
export const SENSIBILITY_LOW = 'low'
export const SENSIBILITY_NORMAL = 'normal'
export const SENSIBILITY_HIGH = 'high'
/** One colour for all lamps; it changes with the beat. */
export const MODE_SYNC = 'sync'
/** A colour for each lamp; they move from lamp to lamp. */
export const MODE_AUTO = 'auto'
// The names of the recommended colours. Users' settings contain them, so they must not change.
export const DEFAULT_COLOR_SOFT1 = 'soft1'
export const DEFAULT_COLOR_SOFT2 = 'soft2'
export const DEFAULT_COLOR_RHYTHM1 = 'rhythm1'
export const DEFAULT_COLOR_RHYTHM2 = 'rhythm2'
export const DEFAULT_COLOR_HOT1 = 'hot1'
export const DEFAULT_COLOR_HOT2 = 'hot2'

export type Sensibility = typeof SENSIBILITY_LOW | typeof SENSIBILITY_NORMAL | typeof SENSIBILITY_HIGH
export type Mode = typeof MODE_SYNC | typeof MODE_AUTO

interface Recommended {
  mode: Mode
  colors: readonly Triple[]
}
// prettier-ignore
export const recommended: Readonly<Record<string, Recommended>> = {
  [DEFAULT_COLOR_SOFT1]: { mode: MODE_AUTO, colors: [[255, 170, 90], [255, 120, 140], [190, 130, 255]] },
  [DEFAULT_COLOR_SOFT2]: { mode: MODE_AUTO, colors: [[90, 220, 190], [80, 160, 255], [170, 140, 255]] },
  [DEFAULT_COLOR_RHYTHM1]: { mode: MODE_SYNC, colors: [[0, 120, 255], [180, 0, 255], [255, 0, 140], [0, 230, 200]] },
  [DEFAULT_COLOR_RHYTHM2]: { mode: MODE_SYNC, colors: [[0, 255, 90], [255, 230, 0], [0, 170, 255], [255, 70, 200]] },
  [DEFAULT_COLOR_HOT1]: { mode: MODE_SYNC, colors: [[255, 30, 0], [255, 120, 0], [255, 210, 0], [255, 0, 90]] },
  [DEFAULT_COLOR_HOT2]: { mode: MODE_AUTO, colors: [[255, 0, 0], [255, 0, 180], [130, 0, 255], [255, 90, 0], [255, 190, 0]] },
}

/** The number of samples that are analysed together. */
const windowSize = 1024
/** The range of music, in steps of the spectrum of about 43 Hz each. */
const lowest = 1
const highest = 190
/** Beats are looked for up to this step of the spectrum. */
const beatBins = 4
/** Weaker sound counts as silence; 1 is full scale. */
const gates: Record<Sensibility, number> = { low: 0.004, normal: 0.0012, high: 0.0004 }
// Factors per window of 23 ms: the loudest moment fades within seconds, a light within half a second.
const loudnessDecay = 0.994
const lightDecay = 0.93
/** The lowest number of windows between two flashes, or two colours: there are at most three a second. */
const minPause = 15
/** The number of windows after which the colours have moved on by one lamp. */
const wanderTime = 130

/** Fades a window of sound in and out, as its edges would otherwise look like sound of their own. */
const hannWindow = Float64Array.from(
  { length: windowSize },
  (_, index) => 0.5 - 0.5 * Math.cos((2 * Math.PI * index) / windowSize),
)

/** Calculates the spectrum of a window of sound. A strength of 1 is full scale. */
class Spectrum {
  private readonly fft = new FFT(windowSize)
  private readonly faded = new Float64Array(windowSize)
  /** Each step of the spectrum has its real and its imaginary part side by side. */
  private readonly parts = new Float64Array(2 * windowSize)
  private readonly strengths = new Float64Array(windowSize / 2)

  /** Returns the strength of each step of the spectrum. */
  read(samples: readonly number[]): Float64Array {
    const { fft, faded, parts, strengths } = this
    for (let at = 0; at < windowSize; at++) faded[at] = (samples[at] ?? 0) * hannWindow[at]!
    fft.realTransform(parts, faded)
    const scale = 4 / windowSize / 32_768
    for (let bin = 0; bin < strengths.length; bin++) {
      const re = parts[2 * bin]!
      const im = parts[2 * bin + 1]!
      // faster than Math.hypot, and safe for small numbers
      strengths[bin] = scale * Math.sqrt(re * re + im * im)
    }
    return strengths
  }
}

/**
 * Divides the spectrum into a band for each lamp, and returns where the bands begin and end. They sound equally wide, and
 * have at least one step of the spectrum.
 */
export function getEdges(count: number): number[] {
  const edges = [lowest]
  for (let band = 1; band <= count; band++) {
    const ideal = Math.round(lowest * (highest / lowest) ** (band / count))
    edges.push(Math.min(windowSize / 2 - 1, Math.max(edges.at(-1)! + 1, ideal)))
  }
  return edges
}

const toLinear = (part: number): number => (part <= 10.31 ? part / 255 / 12.92 : ((part / 255 + 0.055) / 1.055) ** 2.4)
/** Converts a colour to CIE xyY: the luminance in percent, and the chromaticity. */
export function toYxy(color: Triple): [Y: number, x: number, y: number] {
  const [r, g, b] = color.map(toLinear) as Triple
  const X = 0.4124 * r + 0.3576 * g + 0.1805 * b
  const Y = 0.2126 * r + 0.7152 * g + 0.0722 * b
  const sum = X + Y + 0.0193 * r + 0.1192 * g + 0.9505 * b
  return sum ? [100 * Y, X / sum, Y / sum] : [0, 0.3127, 0.329]
}

/** The state of one lamp's band of the spectrum. */
interface Band {
  loudest: number
  /** The lamp's present strength, 0 to 1. */
  shown: number
  /** The window in which the lamp became brighter for the last time. */
  risen: number
}

/** Turns windows of sound into the light of each lamp in a show. */
export class SoundAnalyser {
  private gate = gates.normal
  private percent = 50
  private mode: Mode = MODE_SYNC
  private colors: readonly Triple[] = [[255, 255, 255]]
  private bands: Band[] = []
  private edges: number[] = []
  private readonly spectrum = new Spectrum()
  /** The loudest band: much weaker ones are only side effects of it in the spectrum. */
  private loudest = 0
  private window = 0
  private averageBeat = 0
  private lastBeat = -minPause
  private beats = 0
  /** The present position in the list of colours; it follows `beats` smoothly. */
  private place = 0

  setSensibility(level: Sensibility): void {
    this.gate = gates[level] ?? gates.normal
  }
  setBrightnessPercent(percent: number): void {
    this.percent = percent
  }
  /** Sets the number of lamps, and gives each its band of the spectrum. */
  setGroupSize(count: number): void {
    this.bands = Array.from({ length: count }, () => ({ loudest: 0, shown: 0, risen: -minPause }))
    this.edges = getEdges(count)
  }
  setMode(mode: Mode): void {
    this.mode = mode
  }
  setCustomColor(colors: readonly Triple[]): void {
    if (colors.length) this.colors = colors
  }
  /** Chooses one of the recommended sets of colours by its name. */
  setDefaultColor(key: string): void {
    const { mode, colors } = recommended[key] ?? recommended[DEFAULT_COLOR_SOFT1]!
    this.mode = mode
    this.colors = colors
  }

  /** Returns the light of each lamp for the next window of sound. */
  analysePCMs16(samples: readonly number[]): { groups: LightNow[] } {
    this.window++
    const spectrum = this.spectrum.read(samples)
    this.loudest = spectrum.reduce((most, strength) => Math.max(most, strength), this.loudest * loudnessDecay)
    this.followBeat(spectrum)
    return { groups: this.bands.map((band, index) => this.getLight(band, index, spectrum)) }
  }

  /** Looks for a beat, and moves the colours on with it. */
  private followBeat(spectrum: Float64Array): void {
    let strength = 0
    for (let bin = lowest; bin <= beatBins; bin++) strength = Math.max(strength, spectrum[bin]!)
    const isBeat = strength > this.gate && strength > 1.4 * this.averageBeat && this.window - this.lastBeat >= minPause
    this.averageBeat += (strength - this.averageBeat) * 0.06
    if (isBeat) {
      this.lastBeat = this.window
      this.beats++
    }
    this.place += (this.beats - this.place) * 0.3
  }

  /** The light of one lamp. */
  private getLight(band: Band, index: number, spectrum: Float64Array): LightNow {
    let strength = 0
    for (let bin = this.edges[index]!; bin < this.edges[index + 1]!; bin++)
      strength = Math.max(strength, spectrum[bin]!)
    band.loudest = Math.max(strength, band.loudest * loudnessDecay, 4 * this.gate, this.loudest / 10)
    const wanted = strength > Math.max(this.gate, this.loudest / 100) ? strength / band.loudest : 0
    const isRise = wanted > band.shown + 0.1
    const mayRise = !isRise || this.window - band.risen >= minPause
    if (isRise && mayRise) band.risen = this.window
    const fallen = band.shown * lightDecay
    band.shown = mayRise ? Math.max(wanted, fallen) : fallen
    if (band.shown < 0.01) band.shown = 0
    const RGB = this.getColor(index)
    return { color: { RGB, Yxy: toYxy(RGB) }, brightness: band.shown * this.percent, energy: band.shown }
  }

  private getColor(index: number): Triple {
    const place = this.mode === MODE_SYNC ? this.place : index + this.window / wanderTime
    const before = Math.floor(place)
    const from = this.colors[before % this.colors.length]!
    const to = this.colors[(before + 1) % this.colors.length]!
    return from.map((part, at) => Math.round(part + (to[at]! - part) * (place - before))) as Triple
  }
}
