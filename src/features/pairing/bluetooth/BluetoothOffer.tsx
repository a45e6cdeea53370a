import { observer } from 'mobx-react-lite'
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { I18n } from '../../../core/texts/I18n'
import { Bluetooth } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

/** Offers to switch Bluetooth on, as the search would find more devices. */
export const BluetoothOffer = observer(function BluetoothOffer() {
  const { isAllowed, isOn } = scanAccess
  if (isAllowed && isOn) return null
  return (
    <Group>
      <Row
        icon={Bluetooth}
        name={I18n.t('BLUETOOTH_OFFER')}
        description={I18n.t('BLUETOOTH_OFFER_TEXT')}
        onPress={() => void scanAccess.mend(isAllowed ? 'power' : 'bluetooth')}
      />
    </Group>
  )
})
