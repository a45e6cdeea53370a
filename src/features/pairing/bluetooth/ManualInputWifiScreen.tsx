/*
 * Takes a network's name and password, and has the linked device try to join that network before
 * the pairing goes on. The form, the run and its task meet in `BluetoothScan.current`, which also
 * keeps the typed values and marks the latest try. A good answer leads to the pairing page, or to
 * `goOn` if the user has left the form. A refusal is told in a dialog, and a missing answer fails
 * the whole run.
 */
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { BlueToothPairStepFactory, judgeJoin } from '../../../connectivity/pairing/BlueToothPairStepFactory'
import { mayUseWifi } from '../../../connectivity/pairing/checkWifi'
import { PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { createStyles } from '../../../core/look/createStyles'
import { VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { JoinAnswer } from '../../../native/bluetooth'
import { useWifiDraft, type WifiDraft, WifiForm } from '../../../things/wifi/WifiForm'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import type { RunStep } from '../run/PairRun'
import { rememberWifi } from '../run/rememberWifi'
import { BluetoothScan } from './BluetoothScan'
import { deviceType, getLinkFault } from './steps'

const { BLUE_TOOTH_PAIR: errors } = PairErrorCode.getErrorCode()

const reasons: readonly TextKey[] = ['WEAK_WIFI_CHANGE_PLEASE', 'CONNECT_MANY_REDUCE_PLEASE']
/** Lists what may keep a device from joining the Wi-Fi. */
function Reasons() {
  // The first text is the heading: index 0 gets no bullet, while 1 and 2 do.
  return (
    <View style={reasonStyles.use().reasons}>
      {(['THE_REASON_CHECK_FOLL', ...reasons] as const).map((reason, index) => (
        <QXText key={reason} role="body">
          {`${index ? '•  ' : ''}${I18n.t(reason)}`}
        </QXText>
      ))}
    </View>
  )
}

/** Tells why the device couldn't join the Wi-Fi. `left`: the network's name, if the user has left its form. */
function tellRefusal(entry?: PairErrorEntry, left?: string): void {
  // The lookup compares entry objects, not their codes, so an entry that isn't one of these two
  // gets the general title.
  const titles = new Map([
    [errors.DeviceConnectWifiNoAp, 'INCORRECT_WIFI_SSID'],
    [errors.DeviceConnectWifiPwdWrong, 'INCORRECT_WIFI_PWD'],
  ] as const)
  const title = entry && titles.get(entry)
  // A user who has left the form is told which network failed, as another one may be on the
  // screen. The list of reasons appears only on the open form, and only when the cause has no
  // title of its own.
  const desc = left === undefined ? I18n.t('CHECK_TRY_AGAIN') : I18n.t('PAIR_ERROR_NETWORK', { ssid: left })
  DialogUtil.createNormalDialog({
    title: I18n.t(title ?? 'UNABLE_TO_JOIN_NET'),
    ...(title || left !== undefined ? { desc } : { customBody: <Reasons /> }),
  })
}

/** The network that the device is to join, with its password. */
interface Wifi {
  ssid: string
  bssid: string
  rssi: number
  password: string
  connected: number
  pairType: number
}
/** Puts the linked device on the network. True if that has worked and no other network was chosen meanwhile. */
function joinWifi(wifi: Wifi, isOpen: () => boolean): Promise<boolean> {
  const scan = BluetoothScan.current
  const { run, task } = scan ?? {}
  if (!scan || !run || !task || run.isOver) {
    tellRefusal()
    return Promise.resolve(false)
  }
  // A new object marks this try as the latest. If network A is still joining when B is started,
  // the mark is B's, so a late success of A resolves to false and a late refusal of A opens no
  // dialog.
  const joining = (scan.joining = {})
  task.savePairInfo(wifi)
  run.log({ current_step: 'SAVE_CHOOSE_WIFI_NAVIGATION_PAIR', current_wifi_ssid: wifi.ssid })
  return new Promise((done) => {
    // If the run ends before the device answers, this settles the promise. Otherwise the caller
    // would wait forever and the form would stay busy.
    const forget = run.onEnd(() => done(false))
    const join: RunStep<JoinAnswer | undefined> = {
      step: BlueToothPairStepFactory.BLUE_TOOTH_STEP.DEVICE_CONNECT_WIFI,
      failure: () => ({ entry: errors.DeviceConnectWifiFail, deviceType }),
      before: () =>
        run.log({ device_type: deviceType, current_step: 'BEFORE_DEVICE_CONNECT_WIFI', pair_status: 'START' }),
      async judge(answer) {
        // the link is dead: no other network or password would help
        if (!answer) return run.fail({ entry: errors.DeviceConnectWifiFail, deviceType, kind: await getLinkFault() })
        const { code, entry } = judgeJoin(answer)
        const record = { device_type: deviceType, current_step: 'AFTER_DEVICE_CONNECT_WIFI', pair_status: 'END' }
        run.log({ ...record, response: answer, rssi: wifi.rssi })
        // An outdated try is still counted and logged here; only the dialog and the result below
        // depend on the mark.
        if (code && entry) {
          run.count('PAIR_ERROR_CODE', String(entry.CODE))
          const { CODE } = entry
          const failed = { error_code: CODE, error_msg: entry, device_connect_wife_code: CODE }
          run.log({ device_type: deviceType, pair_status: 'FAILD', ...failed })
        }
        const counts = scan.joining === joining
        // The focus is looked up now, not when the try began, because the user may have left the
        // form during the wait.
        if (code && counts) tellRefusal(entry, isOpen() ? undefined : wifi.ssid)
        done(code === 0 && counts)
        forget()
      },
    }
    run.go(task, join)
  })
}

/** Form values that are kept: what was typed for a network is there again when the user comes back to it. */
function useKeptDraft(picked = ''): WifiDraft {
  const draft = useWifiDraft(picked)
  // Taken once, so the form keeps writing to the same map even if the current scan changes.
  // Without a scan nothing is kept, and the form works all the same.
  const [typed] = useState(() => BluetoothScan.current?.typed)
  const { setSsid, setPassword } = draft
  // Uses the draft's own setters, as these values are already in the map. Empty values are
  // skipped, so they don't overwrite what the draft starts with.
  useEffect(() => {
    const { ssid, password } = typed?.get(picked) ?? {}
    if (ssid) setSsid(ssid)
    if (password) setPassword(password)
  }, [typed, picked, setSsid, setPassword])
  // Merges into the entry of the picked network, so typing a password doesn't lose a name that was
  // typed before it.
  const keepTyped = (change: { ssid?: string; password?: string }) =>
    typed?.set(picked, { ...typed.get(picked), ...change })
  // The two setters must follow the spread, or the draft's own would replace them and nothing
  // would be kept.
  return {
    ...draft,
    setSsid(ssid) {
      keepTyped({ ssid })
      setSsid(ssid)
    },
    setPassword(password) {
      keepTyped({ password })
      setPassword(password)
    },
  }
}

/** Asks for the password of the device's Wi-Fi, and for its name if it wasn't picked from the list. */
export default function ManualInputWifiScreen({ navigation, route }: ScreenProps<'ManualInputWifiScreen'>) {
  const { pairType, ssid: picked, bssid = '', rssi = 0, connected = 0, needShowTip, onlyInputPassword } = route.params
  const styles = reasonStyles.use()
  const draft = useKeptDraft(picked)
  const [isJoining, setJoining] = useState(false)
  // A ref, because the cleanup below is created on the first render and would see only the first
  // value of a state.
  const isDone = useRef(false)
  useEffect(
    () => () => {
      if (!isDone.current) BluetoothScan.current?.run?.log({ current_step: 'USER_GOBACK_TO_CHOOSE_WIFI' })
    },
    [],
  )
  const { ssid, password } = draft
  const save = async () => {
    // A copy of the values at this moment: the check, the join and the remembering all use the
    // same network, whatever is typed later.
    const wifi = { ssid, bssid, rssi, password, connected, pairType }
    if (!(await mayUseWifi(wifi, pairType, Boolean(onlyInputPassword)))) return
    setJoining(true)
    // Passes the function itself, so that the focus can be asked for when the answer arrives.
    const hasJoined = await joinWifi(wifi, navigation.isFocused)
    setJoining(false)
    if (!hasJoined) return
    // Set before navigating, so that closing the form later isn't logged as going back.
    isDone.current = true
    void rememberWifi(wifi)
    // The form may have lost the focus while the device was joining. The page with the network
    // list then decides through `goOn` how to continue; if it has set no handler, nothing happens.
    if (navigation.isFocused()) navigation.navigate('BlueToothPairingScreen', { pairType })
    else BluetoothScan.current?.goOn?.(ssid)
  }
  // Gives way to the progress text while the device is joining, as the form has room for one note.
  const tip = needShowTip && I18n.t('RSSI_IS_TOO_LOW_INPUT_SCREEM_TIP')
  return (
    <View style={styles.page}>
      <Page navigation={navigation} title={I18n.t('SCAN_DEVICE')} save={save}>
        <WifiForm draft={draft} isBusy={isJoining} note={isJoining ? I18n.t('WIFI_JOINING', { ssid }) : tip} />
      </Page>
    </View>
  )
}

const reasonStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  reasons: { gap: VerticalSize(16) },
}))
