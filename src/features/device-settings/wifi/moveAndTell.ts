import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { tellFailure } from '../../../things/command/tellFailure'
import { getConnectionNotice } from '../../../things/detail/connectionNotice'
import { freshness } from '../../../things/model/freshness'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast, ToastUtil } from '../../../ui/toasts/ToastUtil'
import { getNetwork, moveToWifi } from './moveToWifi'

/** Moves a device to another Wi-Fi and shows the result on any page. Returns true if the user has nothing left to do. */
export async function moveAndTell(thing: Thing, ssid: string, password: string): Promise<boolean> {
  const { userId } = currentUserStore
  const before = getNetwork(thing)
  const outcome = await moveToWifi(thing, { ssid, password })
  if (userId !== currentUserStore.userId) return false
  if (outcome === 'late') {
    const current = findCurrent(thing)
    if (!current) return false // in another home the app doesn't learn of its new network
    const now = getNetwork(current)
    // The device is on a third Wi-Fi: it was moved again. If `before` is unknown, `now` may be the Wi-Fi that it was on.
    if (before && now && now !== before) return false
  }
  const names = { name: thing.name, ssid }
  if (outcome === 'moved') toast('WIFI_MOVED', names)
  else if (outcome === 'accepted') toast('WIFI_TOLD', names)
  else if (outcome === 'late' && !freshness.hasHeardAll)
    // the device may have moved: the phone's own connection was gone
    ToastUtil.showToast(getConnectionNotice(false)?.text || I18n.t('RELIED_SILENT', { names: thing.name }))
  else if (outcome === 'late')
    DialogUtil.createWarnDialog({ title: I18n.t('WIFI_NOT_MOVED', names), desc: I18n.t('WIFI_NOT_MOVED_NOTE') })
  else tellFailure(thing, outcome)
  return outcome === 'moved' || outcome === 'accepted'
}
