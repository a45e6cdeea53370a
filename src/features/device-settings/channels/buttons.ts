import { isRecord, toList } from '../../../core/util/outside'
import { tagOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'

/** One without a name is called by its place, in the language of each phone. */
export interface Button {
  readonly id: number
  name?: string
  iconIndex: number
}
const usual: readonly Button[] = [0, 1, 2, 3].map((id) => ({ id, iconIndex: 0 }))

/** The buttons that a device shows beside its picture, in the user's order. */
export const buttonsOf = (thing: Thing) =>
  tagOf<readonly Button[]>(thing, 'qx_button_config', (raw) => {
    const stored = toList(raw).filter(isRecord)
    return stored.length ? stored.map((button, place) => ({ id: place, iconIndex: 0, ...button })) : usual
  })
