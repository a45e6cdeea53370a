import { hasRoute } from '../../../core/registry'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { isOwners } from '../../../things/settings/deviceRows'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Gauge, Globe, LayoutGrid, Monitor, Shield, Thermometer, WandSparkles } from '../../../ui/icons'
import { checkModeSensors } from '../../sensors/security/guard'
import { FunctionCards } from '../shared/FunctionCards'
import { panelGuard } from './modes'

const security = 'Uiid195_MiravoPro_SubDeviceScreen'
const entries = [
  { route: 'ConfigureDeviceScreen', name: 'MIRAVO_CONFIGURE_DEVICE', icon: LayoutGrid },
  { route: security, name: 'SMART_SECURITY', icon: Shield },
  { route: 'ConfigureSceneScreen', name: 'MIRAVO_CONFIGURE_SCENE', icon: WandSparkles },
  { route: 'ThemostatListScreen', name: 'THERMOSTAT', icon: Thermometer },
  { route: 'ConfigureEnergyScreen', name: 'MIRAVO_DEVICE_ENERGY', icon: Gauge },
  { route: 'ConfigureWebPageScreen', name: 'WEBPAGES', icon: Globe },
  { route: 'PersonalizationSettingScreen', name: 'PERSONALIZATION_SETTING', icon: Monitor },
] as const satisfies readonly { route: string; name: TextKey; icon: typeof Gauge }[]

/** The large panel's page. Its owner can open all settings, guests only the security page. */
export default detailScreen(function PanelPage({ thing, navigation, params }) {
  const isOwn = isOwners(thing)
  const armed = panelGuard.getArmed(thing)
  const isGuarding =
    armed !== undefined && checkModeSensors(panelGuard.getMode(thing, armed).getKnown().sensors).responding !== 'none'
  const isOffered = ({ route }: (typeof entries)[number]) =>
    hasRoute(route) &&
    (route === security || isOwn) &&
    (route !== 'PersonalizationSettingScreen' || DeviceFunctionCreator.isSupportPannelPersonalization(thing))
  return (
    <FunctionCards
      title={I18n.t('PANEL_BANNER')}
      desc={I18n.t('PANEL_BANNER_DESC')}
      cards={entries.filter(isOffered).map(({ route, name, icon }) => ({
        title: I18n.t(name),
        icon,
        ...(route === security && isGuarding && { badge: I18n.t('ARMED') }),
        onPress: () => navigation.push(route, { thing, pageBg: params.pageBg }),
      }))}
    />
  )
})
