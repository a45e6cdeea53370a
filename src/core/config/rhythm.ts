import { buildSettings } from './buildSettings'

/** Ports and paths of lamps that change with music. A release build brings its own. */
export interface RhythmSettings {
  /** Port to which the colours of a running show are sent. */
  port: number
  /** Path of the requests to the lamp that begin and end a show. */
  path: string
  /** Path of the request that makes a lamp blink, so that the user sees which one it is. */
  identifyPath: string
}
const defaults: RhythmSettings = { port: 8085, path: '/zeroconf/rhythmLive', identifyPath: '/zeroconf/identify' }
export const rhythmSettings: RhythmSettings = {
  ...defaults,
  ...(buildSettings as { rhythm?: Partial<RhythmSettings> }).rhythm,
}
