import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { addSubDevice } from '../../../things/kits/hub/subDevices'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { PageHead } from '../PageHead'

/** Which hub takes in the device whose code was read. */
export default observer(function ZigbeeScanCodeAddDeviceScreen({
  navigation,
}: ScreenProps<'ZigbeeScanCodeAddDeviceScreen'>) {
  const hubs = ThingsStore.getDevices().filter(
    (thing) => DeviceFunctionCreator.isSupportZigbeeScanCodeAddDevice(thing) && thing.belongToCurrentUser(),
  )
  return (
    <Page navigation={navigation} title={I18n.t('ADD_DEVICE')}>
      <PageHead title={I18n.t('ZIGBEE_CHOOSE_HUB')} text={I18n.t('ZIGBEE_CHOOSE_HUB_TEXT')} />
      <Group>
        {hubs.map((hub) => (
          <Row
            key={hub.deviceid}
            icon={hub.template.icon}
            name={hub.name}
            {...(!DeviceHelper.isOnline(hub) && { value: I18n.t('OFFLINE') })}
            onPress={() => addSubDevice(hub, navigation, { isZigbeeScanCodeAddDeviceTo: true })}
          />
        ))}
      </Group>
    </Page>
  )
})
