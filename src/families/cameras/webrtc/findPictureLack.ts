import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { openThing } from '../../../things/cards/openThing'
import type { Thing } from '../../../things/model/Thing'
import { findFetch } from './viewers'

/**
 * Recordings of an old phone come over its live connection, which belongs to the page below. If another user has taken
 * that over, trying again doesn't help: says so, with a way back to the picture. After a loss of the network the
 * connection comes back by itself.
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
