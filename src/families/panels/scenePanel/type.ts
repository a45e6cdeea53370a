import { deviceType } from '../../../things/kits/deviceType'
import { hubItems, isOnLanOrAir } from '../../../things/kits/hub/countLine'
import { onOffRecords } from '../../../things/kits/settings'
import { PanelPicture } from '../../../things/templates/pictures'
import { SCENE_PANEL_PROTOCOL } from './protocol'

/** A wall panel with six buttons that start scenes. It is also a hub for other devices. */
export default deviceType({
  uiid: 172,
  name: 'Scene panel',
  printName: 'uiid_172_template',
  page: 'Uiid172_Scene_Panel_DetailScreen',
  protocol: SCENE_PANEL_PROTOCOL,
  icon: PanelPicture,
  list: hubItems({ isNear: isOnLanOrAir }),
  settings: {
    supportShareSubDevice: true,
    isSupportSceneSetting: true,
    operateRecordTemplate: onOffRecords,
  },
  features: ['SET_REGION'],
})
