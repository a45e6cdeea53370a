import { choicePage } from './ChoicePage'
import { groupPage } from './GroupPage'
import { movePage } from './MovePage'
import { pagesScreen } from './PagesScreen'

export const devicePages = pagesScreen({
  kind: 'device',
  title: 'MIRAVO_CONFIGURE_DEVICE',
  page: 'ConfigureDeviceGroupScreen',
  choice: 'ConfigureDeviceSetScreen',
})
export const scenePages = pagesScreen({
  kind: 'scene',
  title: 'MIRAVO_CONFIGURE_SCENE',
  page: 'ConfigureSceneGroupScreen',
  choice: 'ConfigureSceneSetScreen',
})
export const devicePage = groupPage({ kind: 'device', choice: 'DeviceSceneGroupSetScreen', move: 'DeviceMoveScreen' })
export const scenePage = groupPage({ kind: 'scene', choice: 'SceneGroupSetScreen', move: 'SceneMoveScreen' })
export const energyPage = groupPage({ kind: 'energy', choice: 'ConfigureEnergySetScreen' })
export const deviceChoice = choicePage({ kind: 'device' })
export const sceneChoice = choicePage({ kind: 'scene' })
export const allDevicesChoice = choicePage({ kind: 'device', isWhole: true })
export const allScenesChoice = choicePage({ kind: 'scene', isWhole: true })
export const energyChoice = choicePage({ kind: 'energy', needsOne: true })
export const deviceMove = movePage('device')
export const sceneMove = movePage('scene')
