import { observable } from 'mobx'
import type { ReactNode } from 'react'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { ScreenPropsTemplate } from '../../../things/templates/template'

/**
 * Lights that the phone looks for over Bluetooth at this moment, and what stands on their pages meanwhile: the search
 * brings it along, as the list of devices loads this file and needs no page.
 */
export const connecting = observable.map<string, ReactNode>([], { deep: false })
/** Of the phone, as it was when a light was looked for last. */
export const bluetooth = observable({ isOff: false })

/** For the rows of such lights: while the phone tries, their page doesn't say yet that they are out of reach. */
export const linkedPage: Partial<ScreenPropsTemplate> = {
  getMask: ({ deviceid }: Thing) => connecting.get(deviceid),
  getCustomMaskDescs: () =>
    bluetooth.isOff
      ? [I18n.t('LIGHT_BLUETOOTH_OFF'), I18n.t('DEVICE_MASK_SCREEN_DESC_1'), I18n.t('DEVICE_MASK_SCREEN_DESC_2')]
      : [],
  tryAgain: async (thing: Thing) => (await import('./useBleLink')).tryToLink(thing),
}
