import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getWifiMotionDescription } from '../../../things/history/deviceRecords'
import { DeviceOperateRecordApi } from '../../../things/history/DeviceOperateRecordApi'
import { WifiMotionHistoryPagingUtil } from '../../../things/history/sensorPagers'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { Params } from '../../../things/templates/template'
import { ArmCards } from '../shared/ArmCards'
import { DayRecords } from '../shared/DayRecords'
import { SensorPage } from '../shared/SensorPage'
import { WIFI_MOTION_PROTOCOL } from './protocol'

const getHistoryMethod = DeviceOperateRecordApi.getDeviceOperateRecordHttp
const describe = (params: Params): string => getWifiMotionDescription({ params })

export default detailScreen(WIFI_MOTION_PROTOCOL, function WifiMotionDetail({ thing, protocol }) {
  const [pager] = useState(() => new WifiMotionHistoryPagingUtil({ thing, getHistoryMethod }))
  const isLight = protocol.light === 1
  return (
    <SensorPage
      picture="movement"
      status={I18n.t(protocol.isOn() ? 'WIFI_MOTION' : 'WIFI_MOTION_NONE')}
      note={
        DeviceFunctionCreator.isSupportPhotosensitive(thing)
          ? I18n.t(isLight ? 'WIFI_MOTION_LIGHT' : 'WIFI_MOTION_LIGHT_NONE')
          : undefined
      }
      isTriggered={protocol.isOn()}
      battery={protocol.battery}
    >
      <ArmCards thing={thing} isArmed={protocol.defense} />
      <DayRecords {...{ pager, protocol, describe }} />
    </SensorPage>
  )
})
