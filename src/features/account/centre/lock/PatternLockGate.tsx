import { observable, reaction, runInAction } from 'mobx'
import { getQXColorScheme, getThemeColor } from '../../../../core/look/ColorSchemeUtil'
import { AppStateStore } from '../../../../core/session/AppStateStore'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { CommonUtils } from '../../../../core/util/CommonUtils'
import { DynamicNavigateManager } from '../../../../things/plugins/pluginBridge'
import { type Layer, openLayer } from '../../../../ui/overlays/layers'
import { Spinner } from '../../../../ui/small/Spinner'
import { awaitSignOut } from '../leave/leave'
import { patternLock } from './patternLock'

/** Time for the sign-in page to be rendered, in ms. */
const signInRenderTime = 500

let cover: Layer | undefined
/** The cover, once it asks for the pattern. */
let patternCover: Layer | undefined
const gate = observable({
  /** The app stays covered until the pattern is drawn. */
  isLocked: false,
  /** The app is in the background. */
  isAway: false,
})

const uncoverApp = () => cover?.close()
const coverApp = () =>
  (cover ??= openLayer(null, {
    backdrop: getThemeColor(getQXColorScheme()).appBackgroundColor,
    isForemost: true,
    onClosed: () => (cover = patternCover = undefined),
  }))
const unlock = () => {
  runInAction(() => (gate.isLocked = false))
  uncoverApp()
}

/** Closes the screens of plug-ins, which would stand above the cover. */
const closePluginScreens = () => gate.isLocked && DynamicNavigateManager.getInstance().sendAway()

const loadScreen = () => import('./ForceGroundCheckGestureScreen')
/** While the phone can't tell whether there is a lock: keeps the app covered, but lets the user sign in again. */
async function showUnreadableLock(): Promise<void> {
  closePluginScreens()
  const { UnreadableLockScreen } = await loadScreen()
  if (cover && cover !== patternCover) cover.setContent(<UnreadableLockScreen />)
}

/** Changed when the gate is stopped, so that what was begun before ends without effect. */
let currentRun = {}

/** Asks for the pattern if the lock is on. At a start another tab may have set it since the user was loaded here. */
async function askForPattern(isStart = false): Promise<void> {
  const run = currentRun
  const isOn =
    Boolean(currentUserStore.at) && (await patternLock.waitIsOn(() => run === currentRun && void showUnreadableLock()))
  if (run !== currentRun) return
  if (!isOn || !currentUserStore.at) return unlock()
  if (isStart && currentUserStore.wasLocked === false) runInAction(() => (gate.isLocked = true))
  if (!PatternLockGate.isClosed || (cover && cover === patternCover)) return
  const layer = (patternCover = coverApp())
  closePluginScreens()
  const { ForceGroundCheckGestureScreen } = await loadScreen()
  layer.setContent(<ForceGroundCheckGestureScreen onRight={unlock} />)
}

/** Uncovers the app after a sign-out, but only once the sign-in page is there, so that the home isn't seen. */
async function uncoverAfterSignOut(): Promise<void> {
  const run = currentRun
  cover?.setContent(<Spinner accessibilityLabel={I18n.t('LOADING')} style={{ flex: 1 }} />)
  await awaitSignOut()
  await CommonUtils.sleep(signInRenderTime)
  if (run === currentRun && !currentUserStore.at) unlock()
}

/** Covers the app at once, as the system takes its picture for the list of apps when the user leaves. */
function onLeave(): void {
  runInAction(() => (gate.isAway = true))
  patternLock.leave() // also without a user, who may be signed in by the time of the return
  if (gate.isLocked || !currentUserStore.at) return
  if (patternLock.mayBeOn()) coverApp()
  void askForPattern() // a phone may hold this up until the user is back
}
/** Asks for the pattern after a long absence, or if it wasn't drawn before. */
function onReturn(): void {
  const isLocked = gate.isLocked || (gate.isAway && Boolean(currentUserStore.at) && !patternLock.wasShortlyAway())
  const isNew = isLocked && !gate.isLocked
  runInAction(() => Object.assign(gate, { isLocked, isAway: false }))
  if (!isLocked) uncoverApp()
  if (!isNew) return
  if (patternLock.mayBeOn()) coverApp()
  if (patternCover) closePluginScreens()
  void askForPattern()
}

/** Keeps the app behind the user's pattern: at a cold start, and after a while in the background. */
export const PatternLockGate = {
  /** Whether the app is locked or in the background: notices and links then wait. */
  get isClosed(): boolean {
    return gate.isLocked || gate.isAway
  },

  /** Called once the stores are loaded. Returns a function to stop it. */
  start(): () => void {
    const isLocked = Boolean(currentUserStore.at) && patternLock.mayBeOn()
    runInAction(() => Object.assign(gate, { isLocked, isAway: false }))
    if (isLocked) coverApp() // nothing of the home is seen before the lock is known to be off
    void askForPattern(true)
    const stops = [
      reaction(
        () => AppStateStore.appState,
        (state) => {
          if (state === 'background') onLeave()
          if (state === 'active') onReturn()
        },
      ),
      reaction(
        () => !currentUserStore.at,
        (isGone) => isGone && void uncoverAfterSignOut(),
      ),
    ]
    return () => {
      currentRun = {}
      stops.forEach((stop) => stop())
    }
  },
}
