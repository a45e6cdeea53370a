import { observable } from 'mobx'
import type { ReactNode } from 'react'
import type { ScanNeed } from '../../../connectivity/bluetooth/scanAccess'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { ScreenPropsTemplate } from '../../../things/templates/template'

/**
 * Lights to which the phone is connecting over Bluetooth, each with the mask that covers its page meanwhile. `useBleLink`
 * adds the mask, because device lists load this file and need no pages.
 */
export const connecting = observable.map<string, ReactNode>([], { deep: false })
/** What the phone lacked when it last tried to connect over Bluetooth. */
export const bluetooth = observable({ lack: undefined as ScanNeed | undefined })
/** What to tell the user about it. */
const hints: Record<ScanNeed, TextKey[]> = {
  bluetooth: ['LEAK_BLUE_TOOTH_PERMISSION'],
  location: ['ALLOW_USE_LOCATION_SERVICE', 'TAP_ENABLE_LOCATION_SERVICE'],
  power: ['LIGHT_BLUETOOTH_OFF', 'DEVICE_MASK_SCREEN_DESC_1', 'DEVICE_MASK_SCREEN_DESC_2'],
}

/** Replaces "out of reach" on a light's page while the phone is connecting. */
export const linkedPage: Partial<ScreenPropsTemplate> = {
  getMask: ({ deviceid }: Thing) => connecting.get(deviceid),
  getCustomMaskDescs: () => (bluetooth.lack ? hints[bluetooth.lack].map((key) => I18n.t(key)) : []),
  tryAgain: async (thing: Thing) => (await import('./useBleLink')).linkAgain(thing),
}
