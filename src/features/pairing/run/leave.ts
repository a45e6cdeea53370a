import { CommonActions } from '@react-navigation/native'
import { ApPairStepFactory } from '../../../connectivity/pairing/ApPairStepFactory'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairBurPointUtils, STOP_PAIR_TYPE } from '../../../connectivity/pairing/PairBurPointUtils'
import type { FailureKind, PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { pairManager } from '../../../connectivity/pairing/PairManager'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { mustJoinByHand, PairUtils } from '../../../connectivity/pairing/PairUtils'
import { isDeviceHotspot } from '../../../connectivity/pairing/wifiNames'
import type { Routes, ScreenNavigation } from '../../../core/module'
import { closeAll, goBackWithRouteName } from '../../../core/navigation/navigation'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { FoundDevice } from '../many/PairProgress'
import type { Tried } from '../wifi/useWifiForm'

/*
 * How the pages of a pairing follow one another. Whatever the way to a device, it ends in `openLastPage` or in
 * `handlePairError`, or in `askToQuit` when the user gives up.
 */

/** A device that is in the account, for the last page. */
export interface Added {
  deviceid: string
  defaultName: string
  uiid?: number
}
/** The list page that opened this pairing, and how to report back to it. */
export interface FromList {
  /** Route key of that page. */
  key: string
  add(device: Added, place?: { familyid?: string; roomid?: string }): void
  getAdded(): readonly FoundDevice[]
}

/** The open pages, as the navigator keeps them. */
interface State {
  index: number
  routes: { key: string; name: string; params?: object }[]
}
/** The navigation with its functions for several pages at once. */
type Stack = ScreenNavigation & { dispatch(action: object | ((state: State) => unknown)): void; getState(): State }

/** Opens a page in place of this one (or above it, if it `stays`) and of all that has been opened above it. */
export function replaceFrom<R extends keyof Routes>(
  navigation: ScreenNavigation,
  key: string,
  name: R,
  params: Routes[R],
  stays = false,
): void {
  ;(navigation as Stack).dispatch((state: State) => {
    const place = state.routes.findIndex((route) => route.key === key)
    const below = place < 0 ? state.routes : state.routes.slice(0, stays ? place + 1 : place)
    const routes = [...below, { name, params: params as object }]
    return CommonActions.reset({ ...state, routes, index: routes.length - 1 } as never)
  })
}

/** Opens the page that asks for the device's name and room. From there the user goes home, or back to the list. */
export function openLastPage(navigation: ScreenNavigation, key: string, added: Added, list?: FromList): void {
  if (!list) return replaceFrom(navigation, key, 'RenameScreen', added)
  list.add(added)
  const params: Routes['RenameScreen'] = {
    ...added,
    shouldGoBack: true,
    doNotChangeRoom: true,
    callBack: ({ name, ...place }) => list.add({ ...added, defaultName: name }, place),
  }
  replaceFrom(navigation, list.key, 'RenameScreen', params, true)
}

/** What the page about a failure shows. */
interface FailureDetails {
  entry: PairErrorEntry
  code: number
  kind?: FailureKind
  /** The device is in the account all the same. */
  isRegistered?: boolean
  /** The device has to be reset before a search can find it again. */
  needsReset?: boolean
}
/** The fields that the page about the failure needs. */
const pickFailure = ({ entry, code, kind, isRegistered, needsReset }: FailureDetails): FailureDetails => ({
  entry,
  code,
  ...(kind && { kind }),
  ...(isRegistered && { isRegistered }),
  ...(needsReset && { needsReset }),
})

/** Opens the page that explains a failure, in place of the page that has failed. */
export const handlePairError = (
  navigation: ScreenNavigation,
  key: string,
  failure: FailureDetails,
  options: Pick<Routes['PairErrorScreen'], 'account' | 'fromLab' | 'pairInfo' | 'list'> = {},
): void => replaceFrom(navigation, key, 'PairErrorScreen', { ...pickFailure(failure), ...options })

/** Opens the page that explains a failure, above the one with which the pairing began: going back leads to the next try. */
export const failAbove = (
  navigation: ScreenNavigation,
  key: string,
  failure: FailureDetails,
  pairType: number = PAIR_TYPE.BLUE_TOOTH,
): void => {
  const pairInfo = { pairType }
  replaceFrom(navigation, key, 'PairErrorScreen', { ...pickFailure(failure), pairInfo }, true)
}
/** The route key of the page with this name; of several, the one that was opened last. */
export const findKey = (navigation: ScreenNavigation, route?: string): string | undefined =>
  route && (navigation as Stack).getState().routes.findLast(({ name }) => name === route)?.key

/** Goes back to the ways of adding a device, or home if that page isn't open. */
export function leavePairing(navigation: ScreenNavigation): void {
  if (PairUtils.getBackRouterKey(navigation) === 'AddDeviceScreen') goBackWithRouteName(navigation, 'AddDeviceScreen')
  else closeAll(navigation)
  // the user has joined the device's network by hand, and has to leave it by hand, too
  if (mustJoinByHand() && isDeviceHotspot(netWorkStore.network.currentWifiSSID)) toast('PAIR_STILL_AWAY')
}
/** Leaves after the user has given up, and ends the log. */
export function quitPairing(navigation: ScreenNavigation): void {
  void PairBurPointUtils.endPair(STOP_PAIR_TYPE.USER_EXIT)
  leavePairing(navigation)
}

/** The question whether to stop adding a device. */
export interface QuitDialog {
  isWarn: boolean
  title: TextKey | (() => string)
  quit: TextKey
  stay: TextKey
  /** The button on the cancel side is the one that quits. */
  quitsByCancel?: boolean
}
/** The usual question whether to stop adding. */
export const plainQuit: QuitDialog = {
  isWarn: true,
  title: 'QUIT_PAIR',
  quit: 'PAIR_STOP_ADDING',
  stay: 'PAIR_KEEP_ADDING',
}
/** Advises the user to wait, as the device will probably be added. */
export const patientQuit: QuitDialog = {
  isWarn: false,
  title: 'DEVICE_WILL_SUCC_WAIT_PLZ',
  quit: 'QUIT_PAIRING',
  stay: 'WAIT_PLEASE',
  quitsByCancel: true,
}

/** Asks whether to stop. `goOn` is called if the user doesn't want to. */
export function askToQuit(quit: () => void, dialog = plainQuit, goOn?: () => void): { close(): void } {
  const { isWarn, title, quitsByCancel } = dialog
  const [yes, no] = [I18n.t(dialog.quit), I18n.t(dialog.stay)]
  return DialogUtil[isWarn ? 'createWarnDialog' : 'createNormalDialog']({
    title: typeof title === 'function' ? title() : I18n.t(title),
    confirmText: quitsByCancel ? no : yes,
    cancelText: quitsByCancel ? yes : no,
    confirmCallBack: quitsByCancel ? goOn : quit,
    cancelCallBack: quitsByCancel ? quit : goOn,
  })
}

/** Numbers the failed tries: for each new number the form shows the password, so that the user can check it. */
let failedTries = 0
/** The Wi-Fi of a failed pairing, for the next form. With `checksPassword` the form asks whether the password is right. */
export const toTried = ({ ssid = '', password = '' }: PairInfo, checksPassword: boolean): Tried => ({
  ssid,
  password,
  ...(checksPassword && { checksPassword: ++failedTries }),
})

interface NextTry {
  list?: FromList
  checksPassword?: boolean
  added?: readonly FoundDevice[]
}
const forms = ['ChooseWifiScreen', 'FastPairingChooseWifiScreen']
/** Ways that don't start with the Wi-Fi form: trying again means going back one page. */
const withoutWifiForm: readonly number[] = [
  PAIR_TYPE.BLUE_TOOTH,
  PAIR_TYPE.IOT_PAIR.MANUAL,
  PAIR_TYPE.MDNS.ZIGBEE,
  PAIR_TYPE.MATTER_PAIR,
]

/**
 * Goes back for another try: to the list from which the device was chosen, or to the Wi-Fi form with what was typed. With
 * `checksPassword` it is always the form. `added`: devices without a name yet, for the next list.
 */
export function tryAgain(
  navigation: ScreenNavigation,
  pairInfo?: PairInfo,
  { list, checksPassword = false, added = list?.getAdded() }: NextTry = {},
): void {
  // a code that adds its device by itself has asked for no Wi-Fi
  if (!pairInfo || withoutWifiForm.includes(pairInfo['pairType'])) return navigation.goBack()
  const stack = navigation as Stack
  const { routes } = stack.getState()
  const returns = list && !checksPassword
  const place = returns
    ? routes.findIndex(({ key }) => key === list.key)
    : routes.findLastIndex(({ name }) => forms.includes(name))
  if (place < 0) return navigation.goBack()
  const { pairType } = pairInfo
  if (pairType === PAIR_TYPE.SOFT_AP) {
    // what the scanned code says about the device is kept; the Wi-Fi is about to change
    const { ssid: _, bssid: __, password: ___, isOnWifi: ____, ...device } = pairInfo
    void PairBurPointUtils.startPair(pairType)
    pairManager.createPairTask(pairType, new ApPairStepFactory()).savePairInfo(device)
  }
  if (!returns) {
    const params = { tried: toTried(pairInfo, checksPassword), ...(added?.length && { added }) }
    stack.dispatch({ ...CommonActions.setParams(params), source: routes[place]!.key })
  }
  navigation.pop(routes.length - 1 - place)
}
