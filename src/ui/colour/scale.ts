import { colord } from 'colord'
import { clamp } from '../sliders/steps'

/** Makes a function that returns the colour at a number, blended from the two nearest `stops`. These must be in order. */
export function colourScale(stops: readonly (readonly [at: number, color: string])[]): (at: number) => string {
  const colors = stops.map(([at, color]) => ({ at, ...colord(color).toRgb() }))
  return (at) => {
    const passed = colors.filter((stop) => stop.at <= at).length
    const next = clamp(passed, 1, colors.length - 1)
    const [from, to] = [colors[next - 1]!, colors[next]!]
    const part = clamp((at - from.at) / (to.at - from.at), 0, 1)
    const mix = (a: number, b: number) => Math.round(a + (b - a) * part)
    return `rgb(${mix(from.r, to.r)}, ${mix(from.g, to.g)}, ${mix(from.b, to.b)})`
  }
}
