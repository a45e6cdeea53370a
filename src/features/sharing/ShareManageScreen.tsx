/*
 * Offers two rows, one leading to the homes and one to the list of shared devices. Just the device
 * row checks the network first; without a connection it shows a message and stays here.
 */
import type { ScreenProps } from '../../core/module'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { toast } from '../../ui/toasts/ToastUtil'
import { House, Lamp } from '../../ui/icons'
import { Group } from '../../ui/page/Group'
import { Page } from '../../ui/page/Page'
import { Row } from '../../ui/page/Row'
import { DeviceShareStore } from './devices/DeviceShareStore'

/** Leads to sharing whole homes, or single devices. */
export default function ShareManageScreen({ navigation }: ScreenProps<'ShareManageScreen'>) {
  const openDevices = () => {
    if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
    // The tab is kept in a store that outlives the screens, so the next screen would first render
    // with the tab that was used last.
    DeviceShareStore.changeTabIndex(0)
    navigation.navigate('DevicesShareScreen')
  }
  return (
    <Page navigation={navigation} title={I18n.t('USER_CENTER_SHARE_MANAGEMENT')}>
      <Group>
        <Row
          icon={House}
          name={I18n.t('HOME_SHARING')}
          description={I18n.t('HOME_SHARING_DESC')}
          onPress={() => navigation.navigate('HomeManageScreen')}
        />
        <Row
          icon={Lamp}
          name={I18n.t('FEEDBACK_SUBOPTION_12')}
          description={I18n.t('DEVICE_SHARING_DESC')}
          onPress={openDevices}
        />
      </Group>
    </Page>
  )
}
