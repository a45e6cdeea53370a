import { page } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

const settings = () => import('./settings')

/** A receiver's own settings page. */
export const receiverPages = {
  LocalThingSettingScreen: page(settings, 'local'),
  MultModifyLocalThingNameScreen: page(settings, 'names'),
}

declare module '../../../core/module' {
  interface Routes extends Record<keyof typeof receiverPages, { thing: Thing }> {}
}
