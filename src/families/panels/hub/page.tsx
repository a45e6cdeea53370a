import { Fragment } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { EmptyState } from '../../../ui/small/EmptyState'

/** A hub has nothing to switch: its page lists the devices behind it. */
export default detailScreen(function HubPage({ thing, navigation }) {
  const subDevices = thing.subDevices.flatMap(({ deviceid }) => ThingsStore.findDeviceEntityById(deviceid) ?? [])
  const isUsed = subDevices.some((device) => DeviceHelper.isOnline(device))
  return (
    <DetailPage
      hero={<DeviceDrawing thing={thing} isOn={isUsed} size={240} iconSize={240} />}
      word={I18n.t('HUB_DEVICES', { count: subDevices.length })}
    >
      {subDevices.map((device) => (
        <Fragment key={device.deviceid}>
          {device.template.standaloneRowListItemComponent?.standaloneRowListItemComponent(device, navigation)}
        </Fragment>
      ))}
      {!subDevices.length && <EmptyState drawing="noDevices" title={I18n.t('HUB_EMPTY')} />}
    </DetailPage>
  )
})
