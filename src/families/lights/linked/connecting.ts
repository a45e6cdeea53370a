import { observable } from 'mobx'
import type { ReactNode } from 'react'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { ScreenPropsTemplate } from '../../../things/templates/template'

/**
 * Lights to which the phone is connecting over Bluetooth, each with the mask that covers its page meanwhile. `useBleLink`
 * adds the mask, because device lists load this file and need no pages.
 */
export const connecting = observable.map<string, ReactNode>([], { deep: false })
/** Whether the phone's Bluetooth was off when it last tried to connect. */
export const bluetooth = observable({ isOff: false })

/** Replaces "out of reach" on a light's page while the phone is connecting. */
export const linkedPage: Partial<ScreenPropsTemplate> = {
  getMask: ({ deviceid }: Thing) => connecting.get(deviceid),
  getCustomMaskDescs: () =>
    bluetooth.isOff
      ? [I18n.t('LIGHT_BLUETOOTH_OFF'), I18n.t('DEVICE_MASK_SCREEN_DESC_1'), I18n.t('DEVICE_MASK_SCREEN_DESC_2')]
      : [],
  tryAgain: async (thing: Thing) => (await import('./useBleLink')).tryToLink(thing),
}
