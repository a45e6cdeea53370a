import { observable, observableRef, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { getNetworkKey } from '../../../connectivity/pairing/BlueToothPairStepFactory'
import { PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { weakSignal } from '../../../core/config/pairing'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { WifiEntry } from '../../../native/bluetooth'
import { WifiRows } from '../../../things/wifi/WifiRows'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { QuietButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { PageHead } from '../PageHead'
import { failAbove } from '../run/leave'
import { useBack } from '../useBack'
import { BluetoothScan } from './BluetoothScan'
import { deviceType, failUnanswered, getLinkFault, searchWifi } from './steps'

type Props = ScreenProps<'BlueToothChooseWifiScreen'>
const { BLUE_TOOTH_PAIR } = PairErrorCode.getErrorCode()

/** Finds the networks that the linked device sees. */
class DeviceWifi {
  @observableRef accessor networks: readonly WifiEntry[] = []
  @observable accessor isSearching = false
  readonly scan = BluetoothScan.current
  /** How many searches have ended, for the log. */
  private times = 0
  /** Networks about whose weak signal the user was warned. */
  private readonly warned = new Set<string>()

  constructor(private readonly props: Props) {}

  log(record: object): void {
    this.scan?.run?.log(record)
  }
  /** Starts a search, unless one is running. */
  search = (): void => {
    const { run, task } = this.scan ?? {}
    if (this.isSearching) return
    if (!run || !task || run.isOver) return this.fail(BLUE_TOOTH_PAIR.SearchWifiFail)
    runInAction(() => (this.isSearching = true))
    this.log({ current_step: 'BEFORE_START_SEARCH_WIFI', pair_status: 'START', times: this.times })
    const setNetworks = (networks: WifiEntry[]) => runInAction(() => (this.networks = networks))
    run.go(
      task,
      searchWifi(setNetworks, async (result) => {
        runInAction(() => (this.isSearching = false))
        const list = Array.isArray(result) && { wifi_list: result }
        this.log({ current_step: 'AFTER_START_SEARCH_WIFI', pair_status: 'END', times: this.times, ...list })
        this.times++
        if (!this.props.navigation.isFocused()) return undefined // the user has chosen one meanwhile
        const { SearchWifiFail, SearchWifiTimeoutInValue, SearchWifiTimeoutWithoutValue } = BLUE_TOOTH_PAIR
        if (Array.isArray(result)) return result.length ? undefined : this.fail(SearchWifiFail)
        const entry = Number(result) > 0 ? SearchWifiTimeoutInValue : SearchWifiTimeoutWithoutValue
        if (this.networks.length && (await getLinkFault()) === 'silent') return this.fail(entry)
        return failUnanswered(entry) // the link may be dead: the next try begins with a new one
      }),
    )
  }
  /** Opens the page about the failure. The device stays linked, and the networks that it has found stay listed below. */
  private fail(entry: PairErrorEntry): void {
    const { navigation, route } = this.props
    this.scan?.run?.count('PAIR_ERROR_CODE', String(entry.CODE))
    this.log({ device_type: deviceType, pair_status: 'FAILD', error_code: entry.CODE, error_msg: entry })
    failAbove(navigation, route.key, { entry, code: entry.CODE })
  }

  /** Opens the form for the password of this network. Asks first if its signal is weak. */
  pick(network: WifiEntry): void {
    const { navigation, route } = this.props
    const isWeak = network.rssi <= weakSignal
    const key = getNetworkKey(network)
    const go = () => {
      this.log({ current_step: 'ON_PRESS_WIFI_ITEM', current_wifi_info: network })
      navigation.navigate('ManualInputWifiScreen', {
        ...network,
        connected: network.connected ?? 0,
        pairType: route.params.pairType,
        ...(isWeak && { needShowTip: true }),
        onlyInputPassword: true,
      })
    }
    if (!isWeak || this.warned.has(key)) return go()
    this.warned.add(key)
    DialogUtil.createNormalDialog({
      title: I18n.t('TIP'),
      desc: I18n.t('RSSI_IS_TOO_LOW_DIALOG_DESC'),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('CONTINUE'),
      confirmCallBack: go,
    })
  }
  /** Lets the user type the network's name. */
  typeName = (): void => {
    this.log({ current_step: 'ON_PRESS_MANUAL_INPUT_WIFI' })
    this.props.navigation.navigate('ManualInputWifiScreen', { pairType: this.props.route.params.pairType })
  }
}

/** Searches when the page opens, and again when the user comes back from a failure and there is nothing to choose from. */
function useSearch(navigation: ScreenNavigation, wifi: DeviceWifi): void {
  useEffect(() => {
    wifi.search()
    return navigation.addListener('focus', () => {
      if (!wifi.networks.length) wifi.search()
    })
  }, [navigation, wifi])
}

/** Asks for the Wi-Fi of a linked device: one of the networks that the device sees. */
export default observer(function BlueToothChooseWifiScreen(props: Props) {
  const { navigation } = props
  const { pairType } = props.route.params
  const [wifi] = useState(() => new DeviceWifi(props))
  useSearch(navigation, wifi)
  useBack(navigation, () => wifi.scan?.run?.askToQuit(), I18n.t('CHOOSE_WIFI'))
  useEffect(() => {
    const { scan } = wifi
    if (!scan) return undefined
    // the user may have left the form while the device was joining, and be at that of another network
    scan.goOn = (ssid) => {
      const go = () => navigation.navigate('BlueToothPairingScreen', { pairType })
      if (navigation.isFocused()) return go()
      DialogUtil.createNormalDialog({
        title: I18n.t('BLUETOOTH_JOINED', { ssid }),
        cancelText: I18n.t('PAIR_OTHER_WIFI'),
        confirmText: I18n.t('CONTINUE'),
        confirmCallBack: go,
        isNeeded: () => scan.run?.isOver === false,
      })
    }
    return () => void (scan.goOn = undefined)
  }, [wifi, navigation, pairType])
  const { networks, isSearching } = wifi
  return (
    <Page bottom={!isSearching && <QuietButton name={I18n.t('SCAN_WIFI_BTN_TITLE')} onPress={wifi.search} />}>
      <PageHead title={I18n.t('WIFI_NEARBY')} text={I18n.t('CHOOSE_WIFI_TEXT')} />
      <WifiRows
        networks={networks}
        isSearching={isSearching}
        onPick={(network) => wifi.pick(network)}
        onOther={wifi.typeName}
      />
    </Page>
  )
})
