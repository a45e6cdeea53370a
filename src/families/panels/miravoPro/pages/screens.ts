import { choicePage } from './ChoicePage'
import { groupPage } from './GroupPage'
import { movePage } from './MovePage'
import { pagesScreen } from './PagesScreen'

// What the panel shows is set on these screens. The panel has several pages of devices and of scenes, and one for energy.

/** Lists the panel's pages of devices. */
export const DevicePagesScreen = pagesScreen({
  kind: 'device',
  title: 'MIRAVO_CONFIGURE_DEVICE',
  page: 'ConfigureDeviceGroupScreen',
  choice: 'ConfigureDeviceSetScreen',
})
/** Lists the panel's pages of scenes. */
export const ScenePagesScreen = pagesScreen({
  kind: 'scene',
  title: 'MIRAVO_CONFIGURE_SCENE',
  page: 'ConfigureSceneGroupScreen',
  choice: 'ConfigureSceneSetScreen',
})
/** Shows and sorts the devices of one page. */
export const DevicePageScreen = groupPage({
  kind: 'device',
  choice: 'DeviceSceneGroupSetScreen',
  move: 'DeviceMoveScreen',
})
/** Shows and sorts the scenes of one page. */
export const ScenePageScreen = groupPage({ kind: 'scene', choice: 'SceneGroupSetScreen', move: 'SceneMoveScreen' })
/** Shows and sorts the meters whose consumption the panel shows. */
export const EnergyPageScreen = groupPage({ kind: 'energy', choice: 'ConfigureEnergySetScreen' })
/** Chooses the devices of one page. */
export const DeviceChoiceScreen = choicePage({ kind: 'device' })
/** Chooses the scenes of one page. */
export const SceneChoiceScreen = choicePage({ kind: 'scene' })
/** Chooses the devices of all pages in one list. */
export const AllDevicesChoiceScreen = choicePage({ kind: 'device', isWhole: true })
/** Chooses the scenes of all pages in one list. */
export const AllScenesChoiceScreen = choicePage({ kind: 'scene', isWhole: true })
/** Chooses the meters whose consumption the panel shows. */
export const EnergyChoiceScreen = choicePage({ kind: 'energy', needsOne: true })
/** Moves devices to another page of the panel. */
export const DeviceMoveScreen = movePage('device')
/** Moves scenes to another page of the panel. */
export const SceneMoveScreen = movePage('scene')
