import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { openThing } from '../../../things/cards/openThing'
import type { Thing } from '../../../things/model/Thing'
import { findFetch } from './viewers'

/**
 * Explains why the recordings of an old phone can't be loaded: they come over the connection of its live page, which
 * has ended. Offers the way back to that page. Returns nothing if trying again may help.
 */
export function findPictureLack(navigation: ScreenNavigation, thing: Thing) {
  if (findFetch(thing.deviceid) || !netWorkStore.network.isNetConnected) return undefined
  const { name } = thing.template.detailTemplate
  const { routes } = (navigation as ScreenNavigation & { getState(): { routes: { name: string }[] } }).getState()
  const place = routes.map((route) => route.name).lastIndexOf(name)
  return {
    title: I18n.t('PHONE_CAMERA_NEEDS_PICTURE'),
    drawing: 'failed',
    buttonText: I18n.t('PIMRA_APP_LIVE_VIDEO'),
    onPress: () => (place < 0 ? openThing(navigation, thing) : navigation.pop(routes.length - 1 - place)),
  } as const
}
