import { buildSettings } from './buildSettings'

/** How lamps that play to music are spoken to; a release build brings its own. */
interface RhythmSettings {
  /** Where a lamp takes the frames of a show. */
  port: number
  /** Of the requests that begin and end one, on the lamp's own interface. */
  path: string
  /** Of the request to show which lamp it is. */
  identifyPath: string
}
const local: RhythmSettings = { port: 8085, path: '/zeroconf/rhythmLive', identifyPath: '/zeroconf/identify' }
export const rhythmSettings: RhythmSettings = {
  ...local,
  ...(buildSettings as { rhythm?: Partial<RhythmSettings> }).rhythm,
}
