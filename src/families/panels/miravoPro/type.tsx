/*
 * Defines two wall panel types, 195 and 203, on one base: the same protocol, icon, list line and
 * settings, to which 195 adds features and scene actions. Dialogs, security modes and scene
 * actions sit behind dynamic imports, so that defining the types doesn't load their code.
 */
import { type DeviceType, deviceType } from '../../../things/kits/deviceType'
import { hubItems } from '../../../things/kits/hub/countLine'
import { later, laterView } from '../../../things/templates/later'
import { PanelPicture } from '../../../things/templates/pictures'
import { nameModesWith } from '../../sensors/security/modesWith'
import { MIRAVO_PRO_PROTOCOL } from './protocol'

const dialogs = () => import('./dialogs')
const LongUpdate = laterView(async () => (await dialogs()).LongUpdate)

/**
 * `satisfies` checks these parts against the device type but keeps their exact types for the two
 * spreads below.
 */
const shared = {
  protocol: MIRAVO_PRO_PROTOCOL,
  icon: PanelPicture,
  device: { isZigbee: true, requestPriority: { wifi: 10 } },
  list: hubItems(),
  settings: {
    supportShareSubDevice: true,
    intellSecuritySettingsScreen: 'intellMiravoProSecuritySettingsScreen',
    intellSecurityLogsScreen: 'intellMiravoProSecurityLogsScreen',
    OTADailogContent: () => <LongUpdate />,
    // Deletes only after `askToDeletePanel` has returned something truthy for the `losses`; if the
    // dialogs can't be loaded, `onDelete` isn't called either.
    customDeleteDialog: (_, onDelete, losses) =>
      void dialogs().then(async ({ askToDeletePanel }) => (await askToDeletePanel(losses)) && onDelete()),
    nameModesWith: nameModesWith(async () => (await import('./modes')).panelGuard),
  },
} satisfies Partial<DeviceType>

/** A panel whose page only has its security modes and its devices. */
export const guardingPanel = deviceType({
  uiid: 203,
  name: 'Guarding wall panel',
  page: 'Uiid203_SubDeviceScreen',
  ...shared,
})

export default deviceType({
  uiid: 195,
  name: 'Large wall panel',
  page: 'Uiid195_MiravoPro_DetailScreen',
  ...shared,
  features: [
    'PANNEL_ROOT_SETTING',
    'TURBO_MODE',
    'TURBO_MODE_WALL_PENETRATION',
    'ZIGBEE_MODE',
    'PANEL_UNIT',
    'GUEST_MODE',
    'PANNEL_PERSONALIZATION',
    'ZIGBEE_SCAN_CODE_ADD_DEVICE',
  ],
  scenes: later(async () => (await import('./scenes')).panelScenes),
})
