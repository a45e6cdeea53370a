/*
 * Turns the needs that `scanAccess` holds into rows and hands each press back to it. As an
 * observer the component renders again when those needs change, so it keeps no state of its own.
 */
import { observer } from 'mobx-react-lite'
import { type ScanNeed, scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Bluetooth, BluetoothOff, MapPin, type Search } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

/**
 * Keyed by the whole ScanNeed type, so a need added there without a row here fails the type check
 * instead of breaking the lookup below.
 */
const rows: Record<ScanNeed, { icon: typeof Search; name: TextKey; text: TextKey }> = {
  bluetooth: { icon: Bluetooth, name: 'NEED_BLUETOOTH', text: 'PAIR_NEED_BLE_PERMISSION_TO_SCAN' },
  location: { icon: MapPin, name: 'AUTH_PERMISSION_OF_LOCATION', text: 'AUTH_PERMISSION_OF_LOCATION_TEXT' },
  power: { icon: BluetoothOff, name: 'TURN_ON_BLE', text: 'NOT_OPEN_BLUE_TOOTH_CANNOT_PAIR' },
}

/** What is missing before the phone can look for devices. Each row leads to the setting, and goes once that is done. */
export const ScanNeeds = observer(function ScanNeeds() {
  return (
    <Group>
      {scanAccess.needs.map((need) => (
        <Row
          key={need}
          icon={rows[need].icon}
          name={I18n.t(rows[need].name)}
          description={I18n.t(rows[need].text)}
          onPress={() => void scanAccess.mend(need)}
        />
      ))}
    </Group>
  )
})
