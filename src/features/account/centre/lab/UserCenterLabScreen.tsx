/*
 * Offers trial features as switches, and rows that open the screens belonging to them. A switch
 * changes the setting on the phone and records the choice as pending, then a send is started that
 * nobody waits for. The settings are read while drawing, so the observer redraws the switches, and
 * the row that depends on one, when they change.
 */
import { observer } from 'mobx-react-lite'
import { EventTrackUtil } from '../../../../connectivity/statistics/EventTrackUtil'
import type { ScreenNavigation, ScreenProps } from '../../../../core/module'
import { hasRoute } from '../../../../core/registry'
import { settingStore } from '../../../../core/session/SettingStore'
import { I18n } from '../../../../core/texts/I18n'
import { AudioLines, Nfc, Zap } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { keepOnPhone } from '../../../../ui/toasts/keepOnPhone'
import { isOffline } from '../../shared/tell'
import { LabRecordManager } from './LabRecordManager'

/** Features to switch on or off. Each is offered only if the app has its screen, `route`. */
const switches = [
  {
    type: 'nfc',
    route: 'SceneNfcWriteInformationScreen',
    icon: Nfc,
    name: 'LAB_NFC',
    desc: 'LAB_NFC_DESC',
    // A function, because this list is built once when the module loads: a plain value would stay
    // as it was then, and the observer wouldn't see it read.
    isOn: () => settingStore.nfcStatus,
    change: settingStore.changeNfcStatus,
  },
  {
    type: 'dem',
    route: 'DeviceConsumptionScreen',
    icon: Zap,
    name: 'LAB_ENERGY',
    desc: 'LAB_ENERGY_DESC',
    isOn: () => settingStore.deviceConsumptionStatus,
    change: settingStore.changeDeviceConsumptionStatus,
  },
] as const

/** Switches a feature at once on this phone, and in the cloud as soon as that can be reached. */
async function switchFeature({ type, change }: (typeof switches)[number], isOn: boolean): Promise<void> {
  // The true marks the choice as still to be sent. It must be recorded before the next line, which
  // sends just what is pending. If that fails, the mark stays and the next `init` tries again.
  await keepOnPhone(() => Promise.all([change(isOn), LabRecordManager.updateLabRecordData(type, isOn, true)]))
  void LabRecordManager.checkAndSendRecordData()
}

/**
 * The event is submitted after navigating and isn't awaited, so statistics don't hold up the
 * screen. Offline, neither happens.
 */
function openDeviceConsumption(navigation: ScreenNavigation): void {
  if (isOffline()) return
  navigation.navigate('DeviceConsumptionScreen')
  void EventTrackUtil.submitEventTracking('labFeatures', { eventData: { tag: 'userCenter/dem#click' } })
}

/** Features that are still being tried out. */
export default observer(function UserCenterLabScreen({ navigation, route }: ScreenProps<'UserCenterLabScreen'>) {
  useHeader(navigation, I18n.t('PILOT_FEATURES'))
  // NFC needs the `NFCSwitch` param on top of its screen. With both screens in the app but no
  // param, only 'dem' is left.
  const offered = switches.filter((entry) => hasRoute(entry.route) && (entry.type !== 'nfc' || route.params?.NFCSwitch))
  // The row that opens the consumption screen needs the setting as well as the route, so it comes
  // and goes with the 'dem' switch above it.
  return (
    <Page>
      <Group note={I18n.t('LAB_INTRO')}>
        {hasRoute('RhythmLiveScreen') && (
          <Row
            icon={AudioLines}
            name={I18n.t('LAB_RHYTHM')}
            description={I18n.t('LAB_RHYTHM_DESC')}
            onPress={() => navigation.navigate('RhythmLiveScreen')}
          />
        )}
        {offered.map((entry) => (
          <Row
            key={entry.type}
            icon={entry.icon}
            name={I18n.t(entry.name)}
            description={I18n.t(entry.desc)}
            on={entry.isOn()}
            onToggle={(isOn) => switchFeature(entry, isOn)}
          />
        ))}
        {hasRoute('DeviceConsumptionScreen') && settingStore.deviceConsumptionStatus && (
          <Row icon={Zap} name={I18n.t('LAB_ENERGY_OPEN')} onPress={() => openDeviceConsumption(navigation)} />
        )}
      </Group>
    </Page>
  )
})
