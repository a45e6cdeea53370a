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

/** Pages of lights, by route. "Uiid" stands before the number of a device type. */
const pages = {
  Uiid16_TemplateColorLight_DetailScreen: lamp,
  Uiid22_FiveColorBulb_DetailScreen: modeLamp,
  Uiid36_SingleChannelLight_DetailScreen: lamp,
  Uiid42_Bed_LAMP_DetailScreen: modeLamp,
  Uiid45_NewTopTemplateLight_DetailScreen: page(ceiling, 'LightSceneDetailScreen'),
  Uiid51_DoubleColorLampLight_DetailScreen: lamp,
  Uiid52_DoubleTopTemplateLight_DetailScreen: page(ceiling, 'TwoColorsPage'),
  Uiid57_OneColorBulb_DetailScreen: lamp,
  /** A lamp with whites from warm to cold. */
  Uiid103_Light_DetailScreen: () => import('./bulbs/lanLightPage'),
  DimmableLight_DetailScreen: page(lamp, 'HidingLampPage'),
  Uiid20007_ZigbeeTunableWhiteLight_DetailScreen: page(lamp, 'HidingLampPage'),
  Uiid3258_ZigbeeColorLight_DetailScreen: () => import('./zigbee/ZigbeeColorLightComponent'),
  Uiid7008_WhiteLight_DetailScreen: page(zigbee, 'WhiteLightPage'),
  Uiid7009_ColorLight_DetailScreen: page(zigbee, 'ColorLightPage'),
  /** LED strips that follow music; this is the oldest model. */
  UIID137_Rhythmic_LightBelt_DetailScreen: () => import('./belts/disk/page'),
  UIID159_Rhythmic_LightBelt_DetailScreen: belt,
  UIID173_Rhythmic_LightBelt_DetailScreen: belt,
  BluetoothTwoColorClockLightDetailScreen: () => import('./clockLight/page'),
  Uiid123_BluetoothLight_DetailScreen: page(radioLamps, 'OldestLampPage'),
  Uiid124_BluetoothLight_DetailScreen: page(radioLamps, 'OldestLampPage'),
  Uiid125_BluetoothLight_DetailScreen: page(radioLamps, 'OldestLampPage'),
  /** A white lamp with two further small lights. */
  Uiid148_SupportLight_DetailScreen: page(radioLamps, 'SupportLampPage'),
  Uiid164_BluetoothLight_DetailScreen: page(radioLamps, 'PlantLightPage'),
  Uiid166_BluetoothLight_DetailScreen: page(radioLamps, 'ColorLampPage'),
  /** Newer Bluetooth lamps, which never report their state. */
  Uiid183_BluetoothLight_DetailScreen: () => import('./radio/secondSeries'),
  Uiid184_BluetoothLight_DetailScreen: () => import('./radio/secondSeries'),
  /** An LED strip without music. */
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
  /** A bulb with white, colours, scenes and music. */
  Uiid104_Light_DetailScreen: () => import('./partnerBulb/page'),
} satisfies Record<string, Load<ComponentType<any>>>

type Pages = { [Page in keyof typeof pages]: DetailParams }
declare module '../../core/module' {
  interface Routes extends Pages {
    ZigbeePLightChooseSceneScreen: ChooseSceneParams
    ZigbeePEditSceneScreen: EditSceneParams
    /** Edits the light that a Zigbee lamp has after a power cut. */
    DIYPowerOnOffScreen7009: PowerOnParams
    /** Lists the built-in scenes of an LED strip. */
    Rhy_Light_ActionBar_Scene_Screen: BeltParams
    /** Lists the scenes of the older LED strips, and those that users have composed. */
    BottomSceneOrnalRGBDialogComponent: BeltParams
    /** Sets the speed and brightness of an LED strip's built-in scene. */
    ClassicSceneSetting: ClassicParams
    /** Edits a user's scene, which the LED strip plays meanwhile. */
    CustomizeSceneSetting: EditorParams
    /** Edits a user's scene without playing it. */
    DIYSceneScreen: EditorParams
    /** Chooses the colour of each of the LED strip's wires. */
    LineSequenceScreen: BeltParams
    /** Chooses how an older LED strip follows music. */
    RhythmModeScreen: BeltParams
    /** Chooses one of an LED strip's scenes for an action; the next page shows them by type. */
    LightBeltModePickerPage: PickerParams
    LightSceneMapPickerPage: PickerParams
    /** Chooses one of the scenes that the user has composed, for an action. */
    ColorMoreScenePickerComponentPage: PickerParams
    /** Lists a Bluetooth lamp's presets, which are always the same. */
    QJBluetoothLightSceneScreen: LampParams
    Uiid148ModeDetailScreen: LampParams
    /** Lists the presets that are stored in a Bluetooth lamp; the next page edits them. */
    SelfDevSceneListScreen: LampParams
    SelfDevSceneActionScreen: PresetParams
    BlueToothLightChooseModeOrSceneScreen: ChooseParams
    /** Edits the light that a Bluetooth lamp has after a power cut. */
    StartUpDiyScreen: StartUpDiyParams
    LightBeltModeScreen: BeltModeParams
    /** Lists the scenes of a dimmer. */
    KestaChooseSceneScreen: DimmerChooseParams
    /** Edits a light preset, which all Philips Hue lamps share. */
    PhilipSceneEditScreen: HueEditParams
    /** Edits a scene of the bulb with type 104. */
    PartnerSceneEditScreen: SceneEditParams
    /** Chooses a white of this bulb for the action of a timer or scene; the next ones choose a colour or a scene. */
    WhiteLightTimerActionScreen: ActionEdit
    ColorLightTimerActionScreen: ActionEdit
    LightSceneTimerActionScreen: ActionEdit
    KestaEditSceneScreen: EditParams
    KestaTimerChooseSceneScreen: TimerChooseParams
    /** The light show: the phone listens to music, and the lamps follow it. */
    RhythmLiveScreen: { deviceid?: string } | undefined
    /** Chooses the lamps of the show. */
    RhythmLiveEditScreen: undefined
    /** Names or deletes a group of lamps for shows. */
    RhythmLiveEditSetScreen: EditSetParams
    /** Chooses the colours of the show. */
    RhythmLiveSceneScreen: undefined
  }
}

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
