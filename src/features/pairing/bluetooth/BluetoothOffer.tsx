/*
 * Shows up to two rows, each of which asks `scanAccess` to mend what is missing.
 */
import { observer } from 'mobx-react-lite'
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { I18n } from '../../../core/texts/I18n'
import { Bluetooth, MapPin } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

/** Offers to switch Bluetooth on and to allow the location, as the search would find more devices. */
export const BluetoothOffer = observer(function BluetoothOffer() {
  // Permission comes before power: without `isAllowed` the first row mends 'bluetooth', and with
  // it but without `isOn` it mends 'power'. The location row depends on `isLocated` alone. As the
  // component observes these flags, a row disappears once its need is met.
  const { isAllowed, isOn, isLocated } = scanAccess
  return (
    <Group>
      {!(isAllowed && isOn) && (
        <Row
          icon={Bluetooth}
          name={I18n.t('BLUETOOTH_OFFER')}
          description={I18n.t('BLUETOOTH_OFFER_TEXT')}
          onPress={() => void scanAccess.mend(isAllowed ? 'power' : 'bluetooth')}
        />
      )}
      {!isLocated && (
        <Row
          icon={MapPin}
          name={I18n.t('AUTH_PERMISSION_OF_LOCATION')}
          description={I18n.t('AUTH_PERMISSION_OF_LOCATION_TEXT')}
          onPress={() => void scanAccess.mend('location')}
        />
      )}
    </Group>
  )
})
