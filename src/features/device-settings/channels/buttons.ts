import { tagOf } from '../../../things/changes/ofThing'
import { type Button, readButtons } from '../../../things/model/DeviceTags'
import type { Thing } from '../../../things/model/Thing'

/** Reads and changes which buttons a device shows beside its picture. */
export const buttonsOf = (thing: Thing) => tagOf<readonly Button[]>(thing, 'qx_button_config', readButtons)
