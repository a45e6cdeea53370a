import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { secrets } from '../../core/session/secrets'
import { I18n } from '../../core/texts/I18n'
import { phone } from '../../native/phone'
import { ApManager } from '../../native/wifi'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { toast } from '../../ui/toasts/ToastUtil'
import { hotspotVisit } from './hotspotVisit'
import { PairCheckUtil } from './PairCheckUtil'
import { PairUtils } from './PairUtils'
import type { PairInfo } from './PairTask'
import { isDeviceHotspot } from './wifiNames'

/*
 * An Android phone returns to its former network when the app calls `stopApTask`. An iPhone stays on the device's
 * network until the app joins another one, or the user does.
 */

interface HomeWifi {
  ssid: string
  password: string
}
/** Name of the secret record with the home Wi-Fi, needed if the app ends while the phone is on a device's network. */
const record = 'PAIR_WAY_HOME'
const tries = 3
const pause = 1000

/** Number of the phone's latest trip, to a device's network or back home. A newer trip ends the earlier ones. */
let latestTrip = 0
let returning: Promise<unknown> = Promise.resolve()
/** Ends when the phone has joined the device's network, or has failed to. */
let joining: Promise<unknown> = Promise.resolve()

/** Joins the network of the device that is added, and stores the home Wi-Fi for the way back. */
export async function joinHotspot({ deviceSSID, deviceSsidPwd, ssid, password = '' }: PairInfo): Promise<boolean> {
  const own = ++latestTrip
  await returning
  if (own !== latestTrip) return false // the user has stopped meanwhile
  void secrets.replace(record, () => ({ ssid, password })).catch(() => undefined)
  const hasJoined = PairUtils.connectAssignWifi(deviceSSID, deviceSsidPwd)
  joining = hasJoined.catch(() => false)
  return hasJoined
}
/** Deletes the stored home Wi-Fi. */
export const forgetReturnWifi = (): Promise<void> => secrets.delete(record)

const isAtHotspot = () => isDeviceHotspot(netWorkStore.network.currentWifiSSID)
/** Whether the phone is on a device's network. If it doesn't report its network, the last joined one counts. */
async function isAway(): Promise<boolean> {
  await netWorkStore.getCurrentWifiInfo()
  return netWorkStore.network.currentWifiSSID ? isAtHotspot() : hotspotVisit.isAway
}

/** Joins the home Wi-Fi again. True also if an iPhone's user has refused that and joined it by hand. */
export async function joinHome({ ssid, password }: PairInfo): Promise<boolean> {
  const hasJoined = await PairUtils.connectAssignWifi(ssid, password)
  if (hasJoined || phone.isAndroid || (await isAway())) return hasJoined
  hotspotVisit.end()
  return true
}

/** Asks the user to leave the device's network. Closes by itself once the phone has left. */
export function askToLeaveHotspot(): void {
  DialogUtil.createNormalDialog({
    desc: I18n.t('PAIR_STILL_AWAY'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('TAP_TO_SETTINGS'),
    confirmCallBack: () => void PairCheckUtil.goSetting(),
    isNeeded: isAtHotspot,
  })
}

/** The home Wi-Fi as it was typed, and with its stored password in case the typed one is wrong. */
async function findHomeNetworks(typed?: HomeWifi): Promise<HomeWifi[]> {
  const last = typed ?? (await secrets.get<HomeWifi>(record))
  if (!last?.ssid) return []
  const known = (await netWorkStore.getStorageWifiInfo())[last.ssid]
  return known?.password && known.password !== last.password ? [last, known] : [last]
}

/** Joins the home Wi-Fi with several tries. Gives up when a newer trip begins. */
async function returnToHomeWifi(typed?: HomeWifi): Promise<void> {
  const own = ++latestTrip
  const isWanted = () => own === latestTrip
  await joining // the user may stop while the phone is still on its way to the device's network
  if (await isAway()) {
    const networks = await findHomeNetworks(typed)
    if (!networks.length) return hotspotVisit.end() // the user has brought the phone there
    for (let left = tries; left > 0; left--)
      for (const { ssid, password } of networks) {
        if (!isWanted()) return
        if (await PairUtils.connectAssignWifi(ssid, password).catch(() => false)) return endVisit()
        await PairUtils.sleep(pause)
      }
    const isStuck = await isAway()
    if (!isWanted()) return
    if (isStuck) {
      toast('PAIR_STILL_AWAY')
      return hotspotVisit.end()
    }
  }
  endVisit()
}
/** Notes that the phone has left the device's network, and deletes the stored home Wi-Fi. */
function endVisit(): void {
  hotspotVisit.end()
  void forgetReturnWifi().catch(() => undefined)
}

/** Lets the phone leave the device's network. On iPhones it joins the given Wi-Fi, or the stored one. */
export function leaveHotspot({ ssid, password = '' }: Partial<HomeWifi> = {}): void {
  if (phone.isIOS) {
    returning = returnToHomeWifi(ssid ? { ssid, password } : undefined).catch((error: unknown) =>
      LogUtil.warn('leaveHotspot ', nameFailure(error)),
    )
    return
  }
  ApManager.stopApTask()
  endVisit()
}
/** Leaves a device's network if the app had ended while the phone was on it. Call it at the start. */
export async function leaveLastHotspot(): Promise<void> {
  if (await secrets.get(record)) leaveHotspot()
}
