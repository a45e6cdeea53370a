import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { describeSubDevices, SubDeviceList } from '../../../things/kits/hub/SubDeviceList'

export default detailScreen(function MatterBridgePage({ thing }) {
  const { word, note, isUsed } = describeSubDevices(thing)
  return (
    <DetailPage hero={<DeviceDrawing thing={thing} isOn={isUsed} size={240} iconSize={240} />} {...{ word, note }}>
      <SubDeviceList findsThem desc={I18n.t('MATTER_BRIDGE_EMPTY')} />
    </DetailPage>
  )
})
