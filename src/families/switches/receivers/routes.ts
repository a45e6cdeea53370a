import { page } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

const settings = () => import('./settings')

/** The settings pages of receivers: devices that only this phone has, as they merely receive its Bluetooth signals. */
export const receiverPages = {
  LocalThingSettingScreen: page(settings, 'ReceiverSettingScreen'),
  MultModifyLocalThingNameScreen: page(settings, 'ReceiverNamesScreen'),
}

declare module '../../../core/module' {
  interface Routes extends Record<keyof typeof receiverPages, { thing: Thing }> {}
}
