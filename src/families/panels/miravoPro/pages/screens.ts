/*
 * Builds the panel's page screens by calling shared factories when the module loads; the options
 * passed here are all that tells the screens of one factory apart. `kind` picks devices, scenes or
 * energy, and `title` is a key from the table in `texts.ts`. The names given as strings needn't
 * match the exports: `EnergyPageScreen` passes 'ConfigureEnergySetScreen', while the export is
 * `EnergyChoiceScreen`, so renaming an export leaves them as they are.
 */
import { choicePage } from './ChoicePage'
import { groupPage } from './GroupPage'
import { movePage } from './MovePage'
import { pagesScreen } from './PagesScreen'

// What the panel shows is set on these screens. The panel has several pages of devices and of scenes, and one for energy.

export const DevicePagesScreen = pagesScreen({
  kind: 'device',
  title: 'MIRAVO_CONFIGURE_DEVICE',
  page: 'ConfigureDeviceGroupScreen',
  choice: 'ConfigureDeviceSetScreen',
})
export const ScenePagesScreen = pagesScreen({
  kind: 'scene',
  title: 'MIRAVO_CONFIGURE_SCENE',
  page: 'ConfigureSceneGroupScreen',
  choice: 'ConfigureSceneSetScreen',
})
export const DevicePageScreen = groupPage({
  kind: 'device',
  choice: 'DeviceSceneGroupSetScreen',
  move: 'DeviceMoveScreen',
})
export const ScenePageScreen = groupPage({ kind: 'scene', choice: 'SceneGroupSetScreen', move: 'SceneMoveScreen' })
/**
 * Gets no `move`, as energy has a single page and an entry couldn't go anywhere else.
 */
export const EnergyPageScreen = groupPage({ kind: 'energy', choice: 'ConfigureEnergySetScreen' })
export const DeviceChoiceScreen = choicePage({ kind: 'device' })
export const SceneChoiceScreen = choicePage({ kind: 'scene' })
export const AllDevicesChoiceScreen = choicePage({ kind: 'device', isWhole: true })
export const AllScenesChoiceScreen = choicePage({ kind: 'scene', isWhole: true })
export const EnergyChoiceScreen = choicePage({ kind: 'energy', needsOne: true })
export const DeviceMoveScreen = movePage('device')
export const SceneMoveScreen = movePage('scene')
