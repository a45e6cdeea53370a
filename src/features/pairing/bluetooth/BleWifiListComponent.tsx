/*
 * Renders nothing where it is mounted, and opens a sheet as long as the pairing search has a
 * choice with a device. The sheet lists the networks of that choice, and a picked network swaps
 * the list for a password form. The form hands the network to the search and waits for an answer
 * code. Success closes nothing here: the sheet goes when the choice's device goes, or when the
 * user closes it.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { wrongPasswordStatus } from '../../../connectivity/pairing/BlueToothPairStepFactory'
import { mayUseWifi } from '../../../connectivity/pairing/checkWifi'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { createStyles } from '../../../core/look/createStyles'
import { VerticalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import type { WifiEntry } from '../../../native/bluetooth'
import { useWifiDraft, WifiForm } from '../../../things/wifi/WifiForm'
import { WifiRows } from '../../../things/wifi/WifiRows'
import { openSheet } from '../../../ui/lists/openSheet'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { QXText } from '../../../ui/text/QXText'
import { getFoundName } from '../many/FoundRow'
import type { PairProgress } from '../many/PairProgress'
import { products } from '../products'
import type { BlePairingProgress } from './BlePairingProgress'

/** A network that hides its name: the user types it. */
const unnamed: WifiEntry = { ssid: '', bssid: '', rssi: -50, connected: 0 }

interface PasswordProps {
  search: BlePairingProgress
  network: WifiEntry
  onBack(): void
}
/** Asks for the password of the chosen network. */
function Password({ search, network, onBack }: PasswordProps) {
  const styles = sheetStyles.use()
  const draft = useWifiDraft(network.ssid)
  const [code, setCode] = useState(0)
  const [isJoining, setJoining] = useState(false)
  const { ssid, password, isListed } = draft
  const confirm = async () => {
    // The name comes from the draft, as the user may have typed it, and the rest from the picked
    // entry. A typed network therefore goes out with rssi -50 and connected 0 from `unnamed`.
    const { bssid, rssi, connected = 0 } = network
    const wifi = { ssid, bssid, rssi, connected, password }
    // A refused check returns before any state changes, so the form stays usable and an earlier
    // message stays visible.
    if (isJoining || !(await mayUseWifi(wifi, PAIR_TYPE.BLUE_TOOTH, isListed))) return
    setCode(0)
    setJoining(true)
    search.deviceConnectWifi(wifi, (answer) => {
      setJoining(false)
      setCode(answer)
    })
  }
  // Code 0 stands for no fault, both before the first answer and after a good one. One status gets
  // the text about the password; other codes get the general text.
  const fault = code !== 0 && (
    <QXText role="note" accessibilityRole="alert" style={styles.fault}>
      {I18n.t(code === wrongPasswordStatus ? 'INCORRECT_WIFI_PWD' : 'UNABLE_TO_JOIN_NET')}
    </QXText>
  )
  return (
    <>
      <WifiForm draft={draft} isBusy={isJoining} note={fault} onDone={confirm} />
      <MainButton name={I18n.t('CONFIRM')} busy={isJoining} onPress={confirm} />
      {!isJoining && <QuietButton name={I18n.t('CANCEL')} onPress={onBack} />}
    </>
  )
}

const Content = observer(function Content({ search }: { search: BlePairingProgress }) {
  const styles = sheetStyles.use()
  const [network, setNetwork] = useState<WifiEntry>()
  const last = useRef(search.choice)
  // Without the kept choice the list would go blank while the sheet is still closing, because
  // `search.choice` is already unset by then.
  last.current = search.choice ?? last.current // the sheet takes a moment to go
  if (!last.current) return null
  const { networks, isSearching } = last.current
  return (
    <View style={styles.content}>
      {network ? (
        <Password search={search} network={network} onBack={() => setNetwork(undefined)} />
      ) : (
        <WifiRows
          networks={networks}
          isSearching={isSearching}
          onPick={setNetwork}
          onOther={() => setNetwork(unnamed)}
          searching={I18n.t('SELECT_WIFI_FOR_DEVICE')}
        />
      )}
    </View>
  )
})

/** Opens a sheet with Wi-Fi networks as soon as the user has to choose one for a device. */
export const BleWifiListComponent = observer(function BleWifiListComponent({ search }: { search?: PairProgress }) {
  const bluetoothSearch = search as BlePairingProgress | undefined
  const device = bluetoothSearch?.choice?.device
  // Depends on the device and not on the whole choice, so a choice that changes only its networks
  // doesn't open a second sheet. Content observes the search and redraws by itself.
  useEffect(() => {
    if (!bluetoothSearch || !device) return undefined
    const name = getFoundName(products.complete(device))
    let close: (() => void) | undefined
    // Forgets `close` first, so that the cleanup doesn't close a sheet that is already gone. A
    // choice that is still pending is given up; if the choice went first, there is nothing to
    // stop.
    const onClosed = () => {
      close = undefined
      if (bluetoothSearch.choice) bluetoothSearch.stopChoosing()
    }
    openSheet({ title: I18n.t('WIFI_LIST', { name }), onClosed }, (end) => {
      close = end
      return <Content search={bluetoothSearch} />
    })
    return () => close?.()
  }, [bluetoothSearch, device])
  return null
})

const sheetStyles = createStyles((colors) => ({
  content: { gap: VerticalSize(24) },
  fault: { color: colors.errorTextColor },
}))
