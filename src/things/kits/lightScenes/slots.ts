import { isRecord, readNumber, toList, toRecord } from '../../../core/util/outside'
import type { Params } from '../../templates/template'

/** A light setting, such as colour and brightness, that a device keeps. Remotes and switches recall it by its number. */
export interface StoredLight extends Params {
  index: number
}

/** The numbers of the lights that a device can keep. */
export const slots = [1, 2, 3, 4, 5, 6, 7, 8] as const

/** The stored lights; other apps may have written their numbers as texts. */
export const readStoredLights = (lights: unknown): StoredLight[] =>
  toList(lights)
    .filter(isRecord)
    .flatMap((light) => {
      const index = readNumber(light['index'])
      return index === undefined ? [] : { ...light, index }
    })
    .toSorted((a, b) => a.index - b.index)

/** Returns the list with this light under its number. All other lights stay. */
export const putStoredLight = (lights: unknown, index: number, light: Params): StoredLight[] => [
  ...toList<StoredLight>(lights).filter((one) => readNumber(toRecord(one)['index']) !== index),
  { ...light, index },
]
