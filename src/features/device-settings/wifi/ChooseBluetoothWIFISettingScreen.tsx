/*
 * Asks the device over Bluetooth which networks it sees and lists them. A search starts when the
 * page opens and can be repeated with the button at the bottom, which is there only between
 * searches. Picking a network, or the entry for another one, leads to the page that asks for the
 * password. The current device is kept in a ref, so that its updates don't start new searches.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useRef, useState } from 'react'
import { getUniqueNetworks } from '../../../connectivity/pairing/BlueToothPairStepFactory'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { getTransport } from '../../../connectivity/operator/transport'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isRecord, toList } from '../../../core/util/outside'
import type { WifiEntry } from '../../../native/bluetooth'
import { tellFailure } from '../../../things/command/tellFailure'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { WifiRows } from '../../../things/wifi/WifiRows'
import { QuietButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'

/**
 * In milliseconds: the device gets half a minute to answer.
 */
const searchTime = 30_000

/** The networks that the device can see; undefined without an answer, which the user is told while the page is open. */
async function askForNetworks(thing: Thing, isOpen: () => boolean): Promise<WifiEntry[] | undefined> {
  const result = await OperatorUtils.sendBy(
    getTransport('ble')!,
    thing,
    { wifiList: 'get' },
    { timeOut: searchTime, customHandler: () => undefined },
  )
  if (result.error !== 0) {
    // A user who has gone to another page isn't bothered with the failure, but the caller still
    // gets undefined.
    if (isOpen()) tellFailure(thing, result)
    return undefined
  }
  const { config } = result as { config?: unknown }
  // The list may be inside `config` under `wifiList`, or be `config` itself.
  const list = toList<WifiEntry>(isRecord(config) ? config['wifiList'] : config)
  // Networks without a name are dropped first, as the user couldn't tell them apart or pick them
  // by name.
  return getUniqueNetworks(list.filter((network) => network?.ssid))
}

/** Chooses another Wi-Fi for a device that can be reached only over Bluetooth. */
export default observer(function ChooseBluetoothWIFISettingScreen({
  navigation,
  route,
}: ScreenProps<'ChooseBluetoothWIFISettingScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const [networks, setNetworks] = useState<readonly WifiEntry[]>([])
  const [isSearching, setSearching] = useState(true)
  const [hasFailed, setFailed] = useState(false)
  const latest = useRef(thing)
  // Runs after every render, so `search` reads the newest device although it doesn't depend on it.
  // With `thing` among the dependencies of `search`, each new device object would set off the
  // effect below again.
  useEffect(() => void (latest.current = thing))
  const search = useCallback(async () => {
    setSearching(true)
    const found = await askForNetworks(latest.current, () => navigation.isFocused())
    setSearching(false)
    // Only a missing answer is a failure. An empty list is truthy, so it counts as found and
    // replaces the old networks, while a failed search leaves them on the page.
    setFailed(!found)
    if (found) setNetworks(found)
  }, [navigation])
  useEffect(() => void search(), [search])
  // Without a network the `wifi` key is left out altogether, and the next page then asks for the
  // name too.
  const open = (wifi?: WifiEntry) =>
    navigation.navigate('BluetoothSwitchWiFiManualInput', { thing, ...(wifi && { wifi }) })
  return (
    <Page
      navigation={navigation}
      title={I18n.t('CHOOSE_WIFI')}
      bottom={!isSearching && <QuietButton name={I18n.t('SCAN_WIFI_BTN_TITLE')} onPress={search} />}
    >
      <WifiRows
        title={I18n.t('WIFI_NEARBY')}
        networks={networks}
        isSearching={isSearching}
        onPick={open}
        onOther={() => open()}
        {...(hasFailed && { none: I18n.t('LOAD_FAILED') })}
      />
    </Page>
  )
})
