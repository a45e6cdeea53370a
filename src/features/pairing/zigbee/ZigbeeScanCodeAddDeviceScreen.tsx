/*
 * Lists the hubs from findBridges and passes the one that is pressed to addSubDevice, together
 * with the navigation and a flag that marks the scanned case. When the list is empty, a page with
 * an empty state takes its place, so nothing can be chosen there.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { addSubDevice } from '../../../things/kits/hub/subDevices'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { PageHead } from '../PageHead'
import { findBridges } from './findBridges'

/** Asks which hub is to take in the scanned device. */
export default observer(function ZigbeeScanCodeAddDeviceScreen({
  navigation,
}: ScreenProps<'ZigbeeScanCodeAddDeviceScreen'>) {
  const hubs = findBridges()
  if (!hubs.length)
    return (
      <Page navigation={navigation} title={I18n.t('ADD_DEVICE')}>
        <EmptyState drawing="noDevices" title={I18n.t('ADD_ZIGBEE_BRIDGE')} />
      </Page>
    )
  // An offline hub stays in the list and can still be pressed, as isOnline only decides whether
  // its row gets a value. For an online hub the spread adds nothing, so the `value` prop is left
  // out entirely.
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
