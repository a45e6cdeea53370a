import { page } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

const settings = () => import('./settings')

/** The settings pages of receivers: devices that only this phone has, as they merely receive its Bluetooth signals. */
export const receiverPages = {
  /** The settings of a receiver: it can be renamed and deleted. */
  LocalThingSettingScreen: page(settings, 'ReceiverSettingScreen'),
  /** Edits the names of a receiver and of its channels. */
  MultModifyLocalThingNameScreen: page(settings, 'ReceiverNamesScreen'),
}

declare module '../../../core/module' {
  interface Routes extends Record<keyof typeof receiverPages, { thing: Thing }> {}
}
