import { getNetworkKey } from '../../connectivity/pairing/BlueToothPairStepFactory'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { I18n } from '../../core/texts/I18n'
import type { WifiEntry } from '../../native/bluetooth'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { Ring } from '../../ui/touch/marks'
import { HorizontalSize } from '../../core/look/measures'
import { DeviceSignalMark } from '../cards/parts'

interface Props {
  title?: string
  networks: readonly WifiEntry[]
  isSearching: boolean
  onPick(network: WifiEntry): void
  /** Lets the user type the name of a hidden network. */
  onOther(): void
  /** The text during a search. */
  searching?: string
  /** The text after a search that has found nothing. */
  none?: string
}

/** The networks that a device has found, to pick one. */
export function WifiRows({ title, networks, isSearching, onPick, onOther, ...texts }: Props) {
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  const { searching = I18n.t('SCANING_WIFI_EMPTY_TEXT'), none = I18n.t('SCANING_WIFI_EMPTY_TEXT_SCAN_OVER') } = texts
  return (
    <Group title={title}>
      {networks.map((network) => (
        <Row
          key={getNetworkKey(network)}
          name={network.ssid || I18n.t('WIFI_HIDDEN')}
          control={<DeviceSignalMark wave={['wifi']} rssi={network.rssi} onlineFlag />}
          onPress={() => onPick(network)}
        />
      ))}
      {(isSearching || !networks.length) && (
        <Row
          key="state"
          name={isSearching ? searching : none}
          control={isSearching && <Ring size={HorizontalSize(36)} color={highLightTextColor} />}
        />
      )}
      <Row key="other" name={I18n.t('ADD_WIFI_MANUAL')} onPress={onOther} />
    </Group>
  )
}
