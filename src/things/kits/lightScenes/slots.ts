import type { Params } from '../../templates/template'

/** A light that a device keeps for its remotes and switches, under the number that they call it by. */
export interface StoredLight extends Params {
  index: number
}

/** Eight, as people count them. */
export const slots = [1, 2, 3, 4, 5, 6, 7, 8] as const

export const inSlots = (lights: readonly StoredLight[] = []): StoredLight[] =>
  lights.toSorted((a, b) => a.index - b.index)

/** The list with this light in its slot; all others stay as they are. */
export const intoSlot = (lights: readonly StoredLight[] = [], index: number, light: Params): StoredLight[] => [
  ...lights.filter((one) => one.index !== index),
  { ...light, index },
]
