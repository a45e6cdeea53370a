import { page } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

const settings = () => import('./settings')

/** What a receiver has in place of a device's settings. */
export const receiverPages = {
  LocalThingSettingScreen: page(settings, 'local'),
  MultModifyLocalThingNameScreen: page(settings, 'names'),
}

declare module '../../../core/module' {
  interface Routes extends Record<keyof typeof receiverPages, { thing: Thing }> {}
}
