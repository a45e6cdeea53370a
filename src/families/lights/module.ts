import type { ComponentType } from 'react'
import { due } from '../../core/due/due'
import { startBehind } from '../../core/launch/firstPage'
import { type Load, page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailScreen'
import type { Family } from '../../things/templates/template'

import type { PickerParams } from './belts/actions/pickerPages'
import type { BeltParams, ClassicParams } from './belts/scenes/screens'
import type { EditorParams } from './belts/scenes/SceneEditor'
import type { ChooseParams as DimmerChooseParams, EditParams, TimerChooseParams } from './dimmers/sceneScreens'
import type { HueEditParams } from './hue/PhilipSceneEditScreen'
import type { SceneEditParams } from './partnerBulb/sceneEditors'
import type { StartUpDiyParams } from './radio/powerOn/StartUpDiyScreen'
import type { ChooseParams, LampParams, PresetParams } from './radio/presets/screens'
import type { BeltModeParams } from './wifiBelts/LightBeltModeScreen'
import type { EditSetParams } from './rhythm/RhythmLiveEditSetScreen'
import type { ActionEdit } from './shared/lightActions'
import type { PowerOnParams } from './zigbee/DIYPowerOnOffScreen7009'
import type { ChooseSceneParams } from './zigbee/ZigbeePLightChooseSceneScreen'
import type { EditSceneParams } from './zigbee/ZigbeePEditSceneScreen'

const forgetShow = async () => (await import('./rhythm/RhythmShow')).forgetShow()

/** Most lights have one page: the lamp, and what it can do. */
const lamp = () => import('./shared/lampPage')

const modeLamp = () => import('./shared/ModeLampPage')
const ceiling = () => import('./ceiling/pages')
const zigbee = () => import('./zigbee/pages')
const belt = () => import('./belts/tabbed/page')
const beltScenes = () => import('./belts/scenes/screens')
const sceneEditors = () => import('./belts/scenes/SceneEditor')
const beltActions = () => import('./belts/actions/pickerPages')

const radioLamps = () => import('./radio/pages')
const partnerClouds = () => import('./partnerCloud/pages')
const lampPresets = () => import('./radio/presets/screens')

const partnerActions = () => import('./partnerBulb/actionPages')
const dimmers = () => import('./dimmers/pages')
const dimmerScenes = () => import('./dimmers/sceneScreens')

const pages = {
  Uiid16_TemplateColorLight_DetailScreen: lamp,
  Uiid22_FiveColorBulb_DetailScreen: modeLamp,
  Uiid36_SingleChannelLight_DetailScreen: lamp,
  Uiid42_Bed_LAMP_DetailScreen: modeLamp,
  Uiid45_NewTopTemplateLight_DetailScreen: page(ceiling, 'LightSceneDetailScreen'),
  Uiid51_DoubleColorLampLight_DetailScreen: lamp,
  Uiid52_DoubleTopTemplateLight_DetailScreen: page(ceiling, 'TwoColorsPage'),
  Uiid57_OneColorBulb_DetailScreen: lamp,
  Uiid103_Light_DetailScreen: () => import('./shared/WhiteLightBodyComponent'),
  DimmableLight_DetailScreen: page(lamp, 'HidingLampPage'),
  Uiid20007_ZigbeeTunableWhiteLight_DetailScreen: page(lamp, 'HidingLampPage'),
  Uiid3258_ZigbeeColorLight_DetailScreen: () => import('./zigbee/ZigbeeColorLightComponent'),
  Uiid7008_WhiteLight_DetailScreen: page(zigbee, 'WhiteLightPage'),
  Uiid7009_ColorLight_DetailScreen: page(zigbee, 'ColorLightPage'),
  UIID137_Rhythmic_LightBelt_DetailScreen: () => import('./belts/disk/page'),
  UIID159_Rhythmic_LightBelt_DetailScreen: belt,
  UIID173_Rhythmic_LightBelt_DetailScreen: belt,
  BluetoothTwoColorClockLightDetailScreen: () => import('./clockLight/page'),
  Uiid123_BluetoothLight_DetailScreen: page(radioLamps, 'OldestLampPage'),
  Uiid124_BluetoothLight_DetailScreen: page(radioLamps, 'OldestLampPage'),
  Uiid125_BluetoothLight_DetailScreen: page(radioLamps, 'OldestLampPage'),
  Uiid148_SupportLight_DetailScreen: page(radioLamps, 'SupportLampPage'),
  Uiid164_BluetoothLight_DetailScreen: page(radioLamps, 'PlantLightPage'),
  Uiid166_BluetoothLight_DetailScreen: page(radioLamps, 'ColorLampPage'),
  Uiid183_BluetoothLight_DetailScreen: () => import('./radio/secondSeries'),
  Uiid184_BluetoothLight_DetailScreen: () => import('./radio/secondSeries'),
  Uiid33_RGBLightBelt_DetailScreen: page(() => import('./wifiBelts/page'), 'RgbBeltPage'),
  Uiid129_CandleLight_DetailScreen: () => import('./candle/page'),
  UIID196_LightBelt_DetailScreen: page(partnerClouds, 'YeelightPage'),
  UIID197_DoubleColorLight_DetailScreen: page(partnerClouds, 'YeelightPage'),
  UIID198_Light_DetailScreen: page(partnerClouds, 'YeelightPage'),
  Uiid188_SmartThingsFiveColorBulb_DetailScreen: page(partnerClouds, 'SmartThingsPage'),
  Uiid59_LightBelt_DetailScreen: page(() => import('./wifiBelts/page'), 'MusicBeltPage'),
  Uiid135_WhiteLight_DetailScreen: page(dimmers, 'WhiteDimmerPage'),
  Uiid136_ColorLight_DetailScreen: page(dimmers, 'ColorDimmerPage'),
  Uiid30001_MatterLight_DetailScreen: () => import('./matter/page'),
  Uiid145_Light_DetailScreen: () => import('./hue/page'),
  Uiid104_Light_DetailScreen: () => import('./partnerBulb/page'),
} satisfies Record<string, Load<ComponentType<any>>>

type Pages = { [Page in keyof typeof pages]: DetailParams }
declare module '../../core/module' {
  interface Routes extends Pages {
    ZigbeePLightChooseSceneScreen: ChooseSceneParams
    ZigbeePEditSceneScreen: EditSceneParams
    DIYPowerOnOffScreen7009: PowerOnParams
    Rhy_Light_ActionBar_Scene_Screen: BeltParams
    BottomSceneOrnalRGBDialogComponent: BeltParams
    ClassicSceneSetting: ClassicParams
    CustomizeSceneSetting: EditorParams
    DIYSceneScreen: EditorParams
    LineSequenceScreen: BeltParams
    RhythmModeScreen: BeltParams
    LightBeltModePickerPage: PickerParams
    LightSceneMapPickerPage: PickerParams
    ColorMoreScenePickerComponentPage: PickerParams
    QJBluetoothLightSceneScreen: LampParams
    Uiid148ModeDetailScreen: LampParams
    SelfDevSceneListScreen: LampParams
    SelfDevSceneActionScreen: PresetParams
    BlueToothLightChooseModeOrSceneScreen: ChooseParams
    StartUpDiyScreen: StartUpDiyParams
    LightBeltModeScreen: BeltModeParams
    KestaChooseSceneScreen: DimmerChooseParams
    PhilipSceneEditScreen: HueEditParams
    PartnerSceneEditScreen: SceneEditParams
    WhiteLightTimerActionScreen: ActionEdit
    ColorLightTimerActionScreen: ActionEdit
    LightSceneTimerActionScreen: ActionEdit
    KestaEditSceneScreen: EditParams
    KestaTimerChooseSceneScreen: TimerChooseParams
    RhythmLiveScreen: { deviceid?: string } | undefined
    RhythmLiveEditScreen: undefined
    RhythmLiveEditSetScreen: EditSetParams
    RhythmLiveSceneScreen: undefined
  }
}

/** Lamps and LED strips: their types, pages and settings, and light shows to music. */
const lights: Family = {
  name: 'lights',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    ZigbeePLightChooseSceneScreen: () => import('./zigbee/ZigbeePLightChooseSceneScreen'),
    ZigbeePEditSceneScreen: () => import('./zigbee/ZigbeePEditSceneScreen'),
    DIYPowerOnOffScreen7009: () => import('./zigbee/DIYPowerOnOffScreen7009'),
    Rhy_Light_ActionBar_Scene_Screen: page(beltScenes, 'AllScenesScreen'),
    BottomSceneOrnalRGBDialogComponent: page(beltScenes, 'BeltSceneSelectScreen'),
    ClassicSceneSetting: page(beltScenes, 'ClassicSceneSettingScreen'),
    CustomizeSceneSetting: page(sceneEditors, 'CustomizeSceneSettingScreen'),
    DIYSceneScreen: page(sceneEditors, 'DIYSceneScreen'),
    LineSequenceScreen: page(() => import('./belts/LineSequenceScreen'), 'LineSequenceScreen'),
    RhythmModeScreen: page(() => import('./belts/tabbed/RhythmModeScreen'), 'RhythmModeScreen'),
    LightBeltModePickerPage: page(beltActions, 'LightBeltModePickerPage'),
    LightSceneMapPickerPage: page(beltActions, 'LightSceneMapPickerPage'),
    ColorMoreScenePickerComponentPage: page(beltActions, 'ColorMoreScenePickerComponentPage'),
    QJBluetoothLightSceneScreen: page(lampPresets, 'LampPresetsScreen'),
    Uiid148ModeDetailScreen: page(lampPresets, 'ModesScreen'),
    SelfDevSceneListScreen: page(lampPresets, 'SelfDevSceneListScreen'),
    SelfDevSceneActionScreen: page(lampPresets, 'SelfDevSceneActionScreen'),
    BlueToothLightChooseModeOrSceneScreen: page(lampPresets, 'BlueToothLightChooseModeOrSceneScreen'),
    StartUpDiyScreen: () => import('./radio/powerOn/StartUpDiyScreen'),
    LightBeltModeScreen: () => import('./wifiBelts/LightBeltModeScreen'),
    PhilipSceneEditScreen: () => import('./hue/PhilipSceneEditScreen'),
    PartnerSceneEditScreen: () => import('./partnerBulb/sceneEditors'),
    WhiteLightTimerActionScreen: page(partnerActions, 'WhiteLightTimerActionScreen'),
    ColorLightTimerActionScreen: page(partnerActions, 'ColorLightTimerActionScreen'),
    LightSceneTimerActionScreen: page(partnerActions, 'LightSceneTimerActionScreen'),
    KestaChooseSceneScreen: page(dimmerScenes, 'KestaChooseSceneScreen'),
    KestaEditSceneScreen: page(dimmerScenes, 'KestaEditSceneScreen'),
    KestaTimerChooseSceneScreen: page(dimmerScenes, 'KestaTimerChooseSceneScreen'),
    RhythmLiveScreen: () => import('./rhythm/RhythmLiveScreen'),
    RhythmLiveEditScreen: () => import('./rhythm/RhythmLiveEditScreen'),
    RhythmLiveEditSetScreen: () => import('./rhythm/RhythmLiveEditSetScreen'),
    RhythmLiveSceneScreen: () => import('./rhythm/RhythmLiveSceneScreen'),
  },
  adds: {
    settingRows: [() => import('./settings')],
    signOut: [{ name: 'light show', logout: forgetShow, clear: forgetShow }],
  },
  /** Sends the stop command to lamps that have missed the end of a light show. */
  start() {
    return startBehind(
      async () => (await import('./rhythm/RhythmShow')).endShows,
      () => due.has('lightShow'),
    )
  },
}

export default lights
