/*
 * Registers the scenes feature as one default-exported object: its screens, what it adds to shared
 * places such as home rows and notices, and a start step. The screens and the code that follows
 * the scenes come through dynamic imports, while the home row, tag links and misfit notice are
 * imported at once. The notice draws on a count that `followMisfits` sets later; the two share it
 * through `misfitNotice`, not through this module.
 */
import { startBehind } from '../../core/launch/firstPage'
import type { Module } from '../../core/module'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { lastScenes } from '../../things/scenes/lastScenes'
import { ScenePlace } from './homeRow/ScenePlace'
import { getMisfitNotice } from './misfits/misfitNotice'
import { tagLinks } from './tag/tagLinks'

/** Loads the code that keeps the scenes up to date, which is needed only after the sign-in. Returns what starts it. */
async function followScenes(): Promise<() => () => void> {
  // Both modules load in parallel and nothing is started yet. If either import fails, the whole
  // promise rejects, so neither part is started alone.
  const [{ SceneStore }, { followMisfits }] = await Promise.all([
    import('../../things/scenes/SceneStore'),
    import('./misfits/followMisfits'),
  ])
  return () => {
    const stops = [SceneStore.init(), followMisfits()]
    // Stops both in the order in which they were started: first the store, then the misfit
    // reaction.
    return () => stops.forEach((stop) => stop())
  }
}

const scenes: Module = {
  name: 'scenes',
  screens: {
    // The keys are the route names that callers pass to the navigation, so they have to match the
    // entries in `Routes`: `openRuns`, for example, goes to `SceneLogTimeLineScreen` by this name.
    SceneHomeScreen: () => import('./SceneHomeScreen'),
    SceneLogHistoryList: () => import('./log/SceneLogHistoryList'),
    SceneLogTimeLineScreen: () => import('./log/SceneLogTimeLineScreen'),
    SceneLogDetailScreen: () => import('./log/SceneLogDetailScreen'),
    SceneRecommendDetailScreen: () => import('./ideas/SceneRecommendDetailScreen'),
    SceneSiriListScreen: () => import('./siri/SceneSiriListScreen'),
    SceneAddOrUpdateScreen: () => import('./edit/SceneAddOrUpdateScreen'),
    SceneSubmitScreen: () => import('./edit/SceneSubmitScreen'),
    SceneSuccessScreen: () => import('./edit/SceneSuccessScreen'),
    SceneActionSceneSelectScreen: () => import('./edit/SceneActionSceneSelectScreen'),
    SceneEditNoticeScreen: () => import('./edit/SceneEditNoticeScreen'),
    SceneDeviceListScreen: () => import('./devices/SceneDeviceListScreen'),
    SceneDeviceInfoPickerScreen: () => import('./devices/SceneDeviceInfoPickerScreen'),
    SceneValuePickerScreen: () => import('./devices/SceneValuePickerScreen'),
    SceneNfcWriteInformationScreen: () => import('./tag/SceneNfcWriteInformationScreen'),
    NewSceneEffectiveDateTimeScreen: () => import('./time/NewSceneEffectiveDateTimeScreen'),
    SceneEffectiveDateTimeScreen: () => import('./time/SceneEffectiveDateTimeScreen'),
    TimePickerSceneConditionScreen: () => import('./time/TimePickerSceneConditionScreen'),
    SceneSunInfoScreen: () => import('./time/SceneSunInfoScreen'),
    LocalPickerScreen: () => import('./time/LocalPickerScreen'),
  },
  adds: {
    links: [tagLinks],
    homeRows: [ScenePlace],
    homeNotices: [getMisfitNotice],
    signOut: [{ name: 'scenes', logout: () => lastScenes.forget(), clear: () => lastScenes.forget() }],
    pluginRequests: [async () => [(await import('./edit/pluginScenes')).scenePluginRequests]],
  },
  start() {
    // Not awaited: `start` goes on while the read is under way.
    void lastScenes.read()
    return startBehind(followScenes, () => Boolean(currentUserStore.at))
  },
}

export default scenes
