/*
 * Draws the page of a Wi-Fi motion sensor from its reported state, with the same words as in
 * lists, and places the arming cards and the records by day below.
 */
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceOperateRecordApi } from '../../../things/history/DeviceOperateRecordApi'
import { WifiMotionHistoryPagingUtil } from '../../../things/history/sensorPagers'
import { readNoticed } from '../../../things/kits/readings/states'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { ArmCards } from '../shared/ArmCards'
import { DayRecords } from '../shared/DayRecords'
import { SensorPage } from '../shared/SensorPage'
import { WIFI_MOTION_PROTOCOL } from './protocol'
import { getLightText, getMotionText } from './WifiMotionStatusText'

/** The page of a Wi-Fi motion sensor. */
export default detailScreen(WIFI_MOTION_PROTOCOL, function WifiMotionDetail({ thing, protocol }) {
  // Each call makes a new pager for this sensor, so no paging position is shared between calls.
  const createPager = () =>
    new WifiMotionHistoryPagingUtil({ thing, getHistoryMethod: DeviceOperateRecordApi.getDeviceOperateRecordHttp })
  // `isOn()` is also false before the first report, so `isKnown` is needed to tell “no movement”
  // from “nothing known”.
  return (
    <SensorPage
      picture="movement"
      status={getMotionText(protocol.motion)}
      note={DeviceFunctionCreator.isSupportPhotosensitive(thing) ? getLightText(protocol.light) : undefined}
      isKnown={readNoticed(protocol.motion) !== undefined}
      isTriggered={protocol.isOn()}
      battery={protocol.battery}
    >
      <ArmCards thing={thing} isArmed={protocol.defense} />
      <DayRecords createPager={createPager} />
    </SensorPage>
  )
})
