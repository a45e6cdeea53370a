import type { ComponentType } from 'react'
import type { Load } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailScreen'
import type { Family } from '../../things/templates/template'

import type { PickerParams } from './belts/actions/pickerPages'
import type { BeltParams, ClassicParams } from './belts/scenes/screens'
import type { EditorParams } from './belts/scenes/SceneEditor'
import type { PowerOnParams } from './zigbee/DIYPowerOnOffScreen7009'
import type { ChooseSceneParams } from './zigbee/ZigbeePLightChooseSceneScreen'

/** Most lights have one page: the lamp, and what it can do. */
const lamp = () => import('./shared/lampPage')

const modeLamp = () => import('./shared/ModeLampPage')
const ceiling = () => import('./ceiling/pages')
const zigbee = () => import('./zigbee/pages')
const belt = () => import('./belts/tabbed/page')
const beltScenes = () => import('./belts/scenes/screens')
const sceneEditors = () => import('./belts/scenes/SceneEditor')
const beltActions = () => import('./belts/actions/pickerPages')

const pages = {
  Uiid16_TemplateColorLight_DetailScreen: lamp,
  Uiid22_FiveColorBulb_DetailScreen: modeLamp,
  Uiid36_SingleChannelLight_DetailScreen: lamp,
  Uiid42_Bed_LAMP_DetailScreen: modeLamp,
  Uiid45_NewTopTemplateLight_DetailScreen: async () => ({ default: (await ceiling()).LightSceneDetailScreen }),
  Uiid51_DoubleColorLampLight_DetailScreen: lamp,
  Uiid52_DoubleTopTemplateLight_DetailScreen: async () => ({ default: (await ceiling()).twoColors }),
  Uiid57_OneColorBulb_DetailScreen: lamp,
  Uiid103_Light_DetailScreen: () => import('./shared/WhiteLightBodyComponent'),
  DimmableLight_DetailScreen: lamp,
  Uiid20007_ZigbeeTunableWhiteLight_DetailScreen: lamp,
  Uiid3258_ZigbeeColorLight_DetailScreen: () => import('./zigbee/ZigbeeColorLightComponent'),
  Uiid7008_WhiteLight_DetailScreen: async () => ({ default: (await zigbee()).white }),
  Uiid7009_ColorLight_DetailScreen: async () => ({ default: (await zigbee()).color }),
  UIID137_Rhythmic_LightBelt_DetailScreen: () => import('./belts/disk/page'),
  UIID159_Rhythmic_LightBelt_DetailScreen: belt,
  UIID173_Rhythmic_LightBelt_DetailScreen: belt,
  BluetoothTwoColorClockLightDetailScreen: () => import('./clockLight/page'),
} satisfies Record<string, Load<ComponentType<any>>>

type Pages = { [Page in keyof typeof pages]: DetailParams }
declare module '../../core/module' {
  interface Routes extends Pages {
    ZigbeePLightChooseSceneScreen: ChooseSceneParams
    DIYPowerOnOffScreen7009: PowerOnParams
    Rhy_Light_ActionBar_Scene_Screen: BeltParams
    BottomSceneOrnalRGBDialogComponent: BeltParams
    ClassicSceneSetting: ClassicParams
    CustomizeSceneSetting: EditorParams
    DIYSceneScreen: EditorParams
    LineSequenceScreen: BeltParams
    LightBeltModePickerPage: PickerParams
    LightSceneMapPickerPage: PickerParams
    ColorMoreScenePickerComponentPage: PickerParams
  }
}

const lights: Family = {
  name: 'lights',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    ZigbeePLightChooseSceneScreen: () => import('./zigbee/ZigbeePLightChooseSceneScreen'),
    DIYPowerOnOffScreen7009: () => import('./zigbee/DIYPowerOnOffScreen7009'),
    Rhy_Light_ActionBar_Scene_Screen: async () => ({ default: (await beltScenes()).AllScenesScreen }),
    BottomSceneOrnalRGBDialogComponent: async () => ({ default: (await beltScenes()).BeltSceneSelectScreen }),
    ClassicSceneSetting: async () => ({ default: (await beltScenes()).ClassicSceneSettingScreen }),
    CustomizeSceneSetting: async () => ({ default: (await sceneEditors()).CustomizeSceneSettingScreen }),
    DIYSceneScreen: async () => ({ default: (await sceneEditors()).DIYSceneScreen }),
    LineSequenceScreen: async () => ({ default: (await import('./belts/LineSequenceScreen')).LineSequenceScreen }),
    LightBeltModePickerPage: async () => ({ default: (await beltActions()).LightBeltModePickerPage }),
    LightSceneMapPickerPage: async () => ({ default: (await beltActions()).LightSceneMapPickerPage }),
    ColorMoreScenePickerComponentPage: async () => ({
      default: (await beltActions()).ColorMoreScenePickerComponentPage,
    }),
  },
  adds: { settingRows: [() => import('./settings')] },
}

export default lights
