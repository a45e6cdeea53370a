/*
 * Hooks the companions into the app's navigation, sign-in, sign-out and start; apart from the
 * screens, each hook does nothing unless the phone is an iPhone. The larger part sits behind a
 * dynamic import and is loaded by a sign-out, a wipe or the start in the background.
 * `AppGroupManager` and `watchState` are imported directly, because the sign-in and the scenes
 * need them without waiting.
 */
import type { Module } from '../../../core/module'
import { startBehind } from '../../../core/launch/firstPage'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import type { SignOutStep } from '../../../core/slots'
import { phone } from '../../../native/phone'
import { sceneCompanions } from '../../../things/scenes/sceneCompanions'
import { AppGroupManager } from './AppGroupManager'
import { watchState } from './watchState'

const loadCompanions = () => import('./companions')
const signOutStep: SignOutStep = {
  name: 'companions',
  async logout() {
    if (!phone.isIOS) return
    // Comes first, so that the voice commands are put aside even if the import or the sign-out of
    // the watch fails.
    await AppGroupManager.putVoiceAside()
    await (await loadCompanions()).signOutCompanions()
  },
  clear: async () => phone.isIOS && (await loadCompanions()).wipeCompanions(),
}

/** What goes with an iPhone: a watch, the today widget and the voice assistant. Android has none of them. */
const companions: Module = {
  name: 'companions',
  screens: {
    UserCenterWatchIntroduceScreen: () => import('./pages/UserCenterWatchIntroduceScreen'),
    UserCenterWatchShowScreen: () => import('./pages/UserCenterWatchShowScreen'),
    UserCenterWidgetScreen: () => import('./pages/UserCenterWidgetScreen'),
    UserCenterWidgetEditScreen: () => import('./pages/UserCenterWidgetEditScreen'),
  },
  adds: {
    afterSignIn: [
      {
        name: 'appGroup',
        check: () => phone.isIOS && Boolean(currentUserStore.at),
        do() {
          AppGroupManager.setUserAt(currentUserStore)
          // Not awaited: the sign-in goes on while the voice commands are being restored.
          void AppGroupManager.bringBackVoice(currentUserStore.apikey)
        },
      },
    ],
    signOut: [signOutStep],
  },
  start() {
    if (!phone.isIOS) return () => undefined
    // Filled in before the background start, so that a scene saved or removed in the meantime
    // still updates its voice command. `pairedWatch` is a function because the pairing can change
    // later.
    Object.assign(sceneCompanions, {
      pairedWatch: () => watchState.isPaired,
      updateScene: AppGroupManager.setSceneSiriList,
      removeSceneSiri: AppGroupManager.removeSceneSiri,
    } satisfies Partial<typeof sceneCompanions>)
    // Hands over `startCompanions` itself, uncalled; `startBehind` runs it when its time has come.
    return startBehind(async () => (await loadCompanions()).startCompanions)
  },
}

export default companions

/**
 * Merges these pages into the app's `Routes`, from which `ScreenProps` and `navigate` take the
 * type of their params. `undefined` marks a page that takes none.
 */
declare module '../../../core/module' {
  interface Routes {
    UserCenterWatchIntroduceScreen: undefined
    UserCenterWatchShowScreen: { type: 'thing' | 'scene' }
    /** Shows how the iPhone's today widget looks now. */
    UserCenterWidgetScreen: undefined
    UserCenterWidgetEditScreen: undefined
  }
}
