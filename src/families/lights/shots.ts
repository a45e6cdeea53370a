/*
 * Lists the gallery's views of lamp screens, as a map from a view's name to a function that brings
 * the app there. The functions draw on three helpers: `thing` finds a device by its name, `open`
 * shows a screen with its parameters, and `press` takes a text key, such as `RGB_WHITE_LIGHT`.
 * Views that are reached by presses are async and await them in order, because a later press needs
 * what the earlier one has brought up.
 */
import { I18n } from '../../core/texts/I18n'
import type { Shots } from '../../ui/gallery/shots'

/**
 * `satisfies` checks the entries against `Shots` but keeps their exact names in the exported type.
 */
export default {
  'Bed lamp, scenes': async ({ open, thing, press }) => {
    // The result of `open` isn't awaited; the first awaited press is what holds this function
    // until the page is there.
    open('Uiid42_Bed_LAMP_DetailScreen', { thing: thing('Bed lamp') })
    await press('RGB_WHITE_LIGHT') // the page is there
    await press('RGB_SCENARIO')
  },
  ZigbeePLightChooseSceneScreen: ({ open, thing }) =>
    open('ZigbeePLightChooseSceneScreen', { thing: thing('Attic lamp'), controlDevice: true }),
  ZigbeePEditSceneScreen: ({ open, thing }) =>
    open('ZigbeePEditSceneScreen', { thing: thing('Attic lamp'), ltype: 'softRGB' }),
  // The screen gets an empty `startupDiy` and a callback that does nothing, so saving through it
  // stores nothing.
  DIYPowerOnOffScreen7009: ({ open, thing }) =>
    open('DIYPowerOnOffScreen7009', { thing: thing('Attic lamp'), startupDiy: {}, saveDIYData: () => {} }),
  'Timer of a light': async ({ open, thing, press }) => {
    open('TimerListScreen', { thing: thing('Attic lamp') })
    // The timer is made step by step: add one, let it switch the light on, then go to the colours
    // for that action.
    await press('ADD')
    await press('ON')
    await press('RGB_COLOURFUL_LIGHT')
  },
  'Belt, colours': async ({ open, thing, press }) => {
    open('UIID173_Rhythmic_LightBelt_DetailScreen', { thing: thing('Television light') })
    await press('PALETTE')
  },
  'Belt, wheels': ({ open, thing }) =>
    open('UIID137_Rhythmic_LightBelt_DetailScreen', { thing: thing('Television light') }),
  'Belt, music': ({ open, thing }) => open('RhythmModeScreen', { thing: thing('Television light') }),
  'Belt, chooser': ({ open, thing }) =>
    open('BottomSceneOrnalRGBDialogComponent', { thing: thing('Television light') }),
  'Belt, new scene': ({ open, thing }) => open('DIYSceneScreen', { thing: thing('Television light') }),
  'Belt, scene setting': ({ open, thing }) =>
    open('ClassicSceneSetting', { thing: thing('Television light'), title: I18n.t('SCENE_BLE_RHY20'), index: 19 }),
  'Belt, wires': ({ open, thing }) => open('LineSequenceScreen', { thing: thing('Television light') }),
  'Belt, action': ({ open }) => open('LightBeltModePickerPage', { value: { mode: 7 }, callBack: () => {} }),
  'Belt, action by type': ({ open }) => open('LightSceneMapPickerPage', { value: { mode: 25 }, callBack: () => {} }),
  KestaChooseSceneScreen: ({ open, thing }) => open('KestaChooseSceneScreen', { thing: thing('Living room dimmer') }),
  KestaEditSceneScreen: ({ open, thing }) =>
    open('KestaEditSceneScreen', { thing: thing('Living room dimmer'), ltype: 'softRGB' }),
  'Dimmer, stored scenes': ({ open, thing }) =>
    open('PickLightSceneScreen', { thing: thing('Hall dimmer'), needExcuteScene: true }),
  'Dimmer, stored scene': ({ open, thing }) =>
    open('LightSceneDeviceInfoPickerScreen', {
      device: thing('Hall dimmer'),
      sceneData: { index: 2, switch: 'on', ltype: 'white', white: { br: 40, ct: 20 } },
      // Answers true at once, as if the scene had been accepted, without sending or storing it.
      handleSceneConfig: async () => true,
    }),
  // Unlike the other screens here, this one is given the `deviceid` and not the thing itself.
  RhythmLiveScreen: ({ open, thing }) => open('RhythmLiveScreen', { deviceid: thing('Sofa light').deviceid }),
  'Light show, colours': ({ open }) => open('RhythmLiveSceneScreen'),
  'Light show, own colors': async ({ open, press }) => {
    open('RhythmLiveSceneScreen')
    // The custom scene has to be open before a colour can be added to it.
    await press('RHYTHM_SCENE_CUSTOMIZE')
    await press('RHYTHM_COLORS_ADD')
  },
  RhythmLiveEditScreen: ({ open }) => open('RhythmLiveEditScreen'),
  'Light show, groups': async ({ open, press }) => {
    open('RhythmLiveEditScreen')
    await press('RHYTHM_EDIT_RHYTHM_SET')
  },
  QJBluetoothLightSceneScreen: ({ open, thing }) =>
    open('QJBluetoothLightSceneScreen', { thing: thing('Garden lamp') }),
  'Garden lamp, colours': async ({ open, thing, press }) => {
    open('Uiid166_BluetoothLight_DetailScreen', { thing: thing('Garden lamp') })
    await press('RGB_COLOURFUL_LIGHT')
  },
  'Counter lights, modes': async ({ open, thing, press }) => {
    open('Uiid59_LightBelt_DetailScreen', { thing: thing('Counter lights') })
    await press('MODEL')
  },
} satisfies Shots
