import { deviceType } from '../../../things/kits/deviceType'
import { hubItems } from '../../../things/kits/hub/countLine'
import { later, laterView } from '../../../things/templates/later'
import { PanelPicture } from '../../../things/templates/pictures'
import { MIRAVO_PRO_PROTOCOL } from './protocol'

const dialogs = () => import('./dialogs')
const LongUpdate = laterView(async () => (await dialogs()).LongUpdate)

export default deviceType({
  uiid: 195,
  name: 'Large wall panel',
  page: 'Uiid195_MiravoPro_DetailScreen',
  protocol: MIRAVO_PRO_PROTOCOL,
  icon: PanelPicture,
  device: { isZigbee: true, requestPriority: { wifi: 10 } },
  list: hubItems(),
  settings: {
    intellSecuritySettingsScreen: 'intellMiravoProSecuritySettingsScreen',
    intellSecurityLogsScreen: 'intellMiravoProSecurityLogsScreen',
    OTADailogContent: () => <LongUpdate />,
    customDeleteDialog: (_, onDelete) => void dialogs().then(({ askToDeletePanel }) => askToDeletePanel(onDelete)),
  },
  features: [
    'PANNEL_ROOT_SETTING',
    'TURBO_MODE',
    'TURBO_MODE_WALL_PENETRATION',
    'ZIGBEE_MODE',
    'PANEL_UNIT',
    'GUEST_MODE',
  ],
  scenes: later(async () => (await import('./scenes')).panelScenes),
})
