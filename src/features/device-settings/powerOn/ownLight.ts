import { isRecord } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import type { Params } from '../../../things/templates/template'

/**
 * The user's own light for after a power cut, in parts, so that two phones can change its brightness and its colour at the
 * same time.
 */
export interface OwnLight {
  /** The white, colour or scene, without its brightness and warmth. */
  shine?: Params | undefined
  brightness?: number | undefined
  warmth?: number | undefined
}

/** Reads the user's own light from a lamp's params. */
export function readOwnLight({ startupDiy }: Params): OwnLight {
  if (!isRecord(startupDiy)) return {}
  const { normal, ...light } = startupDiy as Params
  if (!isRecord(normal)) return { shine: light } // a scene has its own
  const { br: brightness, ct: warmth, ...color } = normal as Params
  return { shine: { ...light, normal: color }, brightness, warmth }
}
/** The lamp's params for the user's own light. */
export function writeOwnLight({ shine, brightness = 100, warmth }: OwnLight): Params {
  if (!shine) return {}
  const { normal, ...light } = shine
  const ct = warmth !== undefined && { ct: warmth }
  return { startupDiy: normal ? { ...light, normal: { br: brightness, ...ct, ...normal } } : light }
}

const parts = ['shine', 'brightness', 'warmth'] as const
/** The parts that the editor has changed since it was opened. */
export function getLightChanges(opened: Params, mine: Params): OwnLight {
  const [before, next] = [readOwnLight(opened), readOwnLight(mine)]
  return Object.fromEntries(parts.filter((part) => !isSame(before[part], next[part])).map((part) => [part, next[part]]))
}
