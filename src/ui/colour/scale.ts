import { colord } from 'colord'
import { clamp } from '../sliders/steps'

/** Makes a function that blends between colours at rising places. */
export function colourScale(stops: readonly (readonly [at: number, color: string])[]): (at: number) => string {
  const known = stops.map(([at, color]) => ({ at, ...colord(color).toRgb() }))
  return (at) => {
    const passed = known.filter((stop) => stop.at <= at).length
    const next = clamp(passed, 1, known.length - 1)
    const [from, to] = [known[next - 1]!, known[next]!]
    const part = clamp((at - from.at) / (to.at - from.at), 0, 1)
    const mix = (a: number, b: number) => Math.round(a + (b - a) * part)
    return `rgb(${mix(from.r, to.r)}, ${mix(from.g, to.g)}, ${mix(from.b, to.b)})`
  }
}
