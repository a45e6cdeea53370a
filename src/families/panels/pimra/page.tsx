import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { BatteryLevelImage } from '../../../ui/small/BatteryLevelImage'
import { PIMRA_APP_PROTOCOL } from './protocol'

export default detailScreen(PIMRA_APP_PROTOCOL, ({ thing, protocol }) => (
  <DetailPage
    hero={<DeviceDrawing thing={thing} isOn />}
    word={I18n.t('ONLINE')}
    note={<BatteryLevelImage battery={protocol.battery} />}
  />
))
