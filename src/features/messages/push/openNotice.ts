import { EventTrackUtil } from '../../../connectivity/statistics/EventTrackUtil'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { dispatchNotifyNavigate, globalNavigate, globalPush } from '../../../core/navigation/navigation'
import { hasRoute } from '../../../core/registry'
import { whenUnlocked } from '../../../core/session/appLock'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { lookUp } from '../../../core/util/outside'
import type { PushKind, PushMessage, PushPayload } from '../../../native/push'
import { fromOutside } from '../../../things/cards/fromOutside'
import { homeStore } from '../../../things/model/HomeStore'
import { goToHome } from '../../../things/model/switchHome'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { hideDialogsDuring } from '../../../ui/overlays/hideDialogsDuring'
import { hasUnsaved } from '../../../ui/page/leaving'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'
import { MessageDetailUtil } from '../centre/MessageDetailUtil'
import { tellPressFailure } from '../centre/pressMessage'
import { findTicket } from '../support/findTicket'

/** The push service that a notice came through. */
export type PushService = 'alias' | 'fcm' | 'apple'

const openNoticeList = (): void => dispatchNotifyNavigate('MessageHomeScreen', { initialPage: 2 })

/** Reads a notice; undefined if it is for another user. */
function readNotice(payload: PushPayload = {}): PushMessage | undefined {
  const message = 'pushNotify' in payload ? (JSON.parse(payload.pushNotify) as PushMessage) : payload
  const { at, apikey } = currentUserStore
  return at && (!message.apikey || message.apikey === apikey) ? message : undefined
}

/** Opens the device that the notice is about, or says in which home it is. */
async function openDevice({ deviceid, deviceFamilyName, isNeedTalk }: PushMessage): Promise<void> {
  if (!deviceid || !deviceFamilyName) return openNoticeList()
  const isHere = Boolean(ThingsStore.findDeviceEntityById(deviceid))
  // two homes may have the same name: then only the cloud knows in which the device is
  if (!isHere && deviceFamilyName !== homeStore.currentHome.name)
    return ToastUtil.showToast(I18n.t('SWITCH_HOME_TO_PLZ').replace('%string', () => deviceFamilyName))
  // a change to the other home would close a half-filled form
  if (!isHere && hasUnsaved()) return openNoticeList()
  const finding = MessageDetailUtil.findMessageDevice(deviceid).catch(tellPressFailure)
  if (!(await LoadingUtil.during(finding))) return undefined
  const thing = await finding
  if (!thing) return undefined // the user knows why
  // A doorbell's page begins to talk as soon as there is a picture.
  const talks = String(isNeedTalk) === 'true' // some push services send all values as texts
  return MessageDetailUtil.openMessageDeviceDetail(fromOutside(thing, talks), thing)
}

/**
 * Opens a notice about sharing: leads to the user's own home if they are a guest in the current one, else to the notices, which
 * leave a half-filled form open.
 */
async function openHome({ familyid }: PushMessage): Promise<void> {
  const home = homeStore.ownHomeList.find(({ id }) => id === familyid)
  if (!home) return
  if (!homeStore.isCurrentHomeMember() || hasUnsaved()) return openNoticeList()
  globalNavigate('HomePageScreen')
  if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
  await goToHome(home.id)
}

/** Opens the page that an offer links to, and counts the press. */
function openOffer(message: PushMessage): void {
  void trackOffer(message, 'pushClicked')
  const { type, url } = JSON.parse(message.clickAction || '{}') as { type?: string; url?: string }
  if (type !== 'appWebView') return openNoticeList()
  if (url) globalPush('SystemBrowserScreen', { webUrl: { uri: url } }) // another page may be open
}

/** Opens the request that the support desk has answered. Another phone may have sent it: then the desk is asked first. */
async function openAnswer({ ticketID }: PushMessage, service: PushService): Promise<void> {
  if (service === 'fcm') return openNoticeList()
  const finding = findTicket(ticketID)
  if (await LoadingUtil.during(finding)) ((await finding) ?? openNoticeList)()
}

/** Where each kind of notice leads; all others lead to the notices themselves. */
const targets: Record<PushKind, (message: PushMessage, service: PushService) => unknown> = {
  zendeskReplyNotify_v2: openAnswer,
  smartLife: openDevice,
  shareNotify_v2: openHome,
  // a new page, as one that is open already doesn't have this run yet
  sceneExecutionNotify: () => (hasRoute('SceneLogHistoryList') ? globalPush('SceneLogHistoryList') : openNoticeList()),
  marketingNotify_v2: openOffer,
}

/** Opens what a touched notice is about, after the pattern lock. */
export async function openNotice(payload: PushPayload | undefined, service: PushService): Promise<void> {
  await whenUnlocked()
  try {
    const message = readNotice(payload)
    if (message) await hideDialogsDuring(() => (lookUp(targets, message.msg_type) ?? openNoticeList)(message, service))
  } catch (error) {
    LogUtil.warn('notice ', nameFailure(error))
  }
}

/** Counts offers that arrive or are touched. A failed request is sent once more. */
async function trackOffer(pushData: PushMessage, kind: 'pushArrived' | 'pushClicked'): Promise<void> {
  const sendEvent = () => EventTrackUtil.submitNormalEventTracking(kind, { pushData })
  const reply = await sendEvent()
  if (!reply || reply.error) await sendEvent()
}

/** Counts an offer that has arrived. Other notices aren't counted. */
export async function noteArrivedOffer(payload: PushPayload): Promise<void> {
  try {
    const message = readNotice(payload)
    if (message?.msg_type === 'marketingNotify_v2') await trackOffer(message, 'pushArrived')
  } catch (error) {
    LogUtil.warn('notice ', nameFailure(error))
  }
}
