import { observable, reaction, runInAction } from 'mobx'
import { getQXColorScheme, getThemeColor } from '../../../../core/look/ColorSchemeUtil'
import { AppStateStore } from '../../../../core/session/AppStateStore'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { CommonUtils } from '../../../../core/util/CommonUtils'
import { DynamicNavigateManager } from '../../../../things/plugins/pluginBridge'
import { type Layer, openLayer } from '../../../../ui/overlays/layers'
import { Spinner } from '../../../../ui/small/Spinner'
import { arrival } from '../leave/leave'
import { patternLock } from './patternLock'

/** For the sign-in to be drawn. */
const signInTime = 500

let cover: Layer | undefined
/** The one that asks already. */
let asking: Layer | undefined
const gate = observable({
  /** Nobody gets on before the pattern is drawn. */
  isLocked: false,
  isAway: false,
})

const close = () => cover?.close()
const open = () =>
  (cover ??= openLayer(null, {
    backdrop: getThemeColor(getQXColorScheme()).appBackgroundColor,
    isForemost: true,
    onClosed: () => (cover = asking = undefined),
  }))
const unlock = () => {
  runInAction(() => (gate.isLocked = false))
  close()
}

/** Their screens are no part of the app's own, and would stand above the cover. */
const sendPluginsAway = () => gate.isLocked && DynamicNavigateManager.getInstance().sendAway()

const loadScreen = () => import('./ForceGroundCheckGestureScreen')
/** The phone can't tell yet whether there is a lock: nobody gets by, but its owner may sign in anew. */
async function showWait(): Promise<void> {
  sendPluginsAway()
  const { UnreadableLockScreen } = await loadScreen()
  if (cover && cover !== asking) cover.setContent(<UnreadableLockScreen />)
}

/** Who was asked before the gate was taken away has no say in the next one. */
let watch = {}

/** Asks for the pattern if the lock is on. At a start another tab may have set it since the user was loaded here. */
async function ask(isStart = false): Promise<void> {
  const mine = watch
  const isOn = Boolean(currentUserStore.at) && (await patternLock.waitIsOn(() => mine === watch && void showWait()))
  if (mine !== watch) return
  if (!isOn || !currentUserStore.at) return unlock()
  if (isStart && currentUserStore.wasLocked === false) runInAction(() => (gate.isLocked = true))
  if (!PatternLockGate.isClosed || (cover && cover === asking)) return
  const layer = (asking = open())
  sendPluginsAway()
  const { ForceGroundCheckGestureScreen } = await loadScreen()
  layer.setContent(<ForceGroundCheckGestureScreen onRight={unlock} />)
}

/** After the user has been signed out, the sign-in takes the place of the home before the cover goes. */
async function letOut(): Promise<void> {
  const mine = watch
  cover?.setContent(<Spinner accessibilityLabel={I18n.t('LOADING')} style={{ flex: 1 }} />)
  await arrival()
  await CommonUtils.sleep(signInTime)
  if (mine === watch && !currentUserStore.at) unlock()
}

/** The system photographs the app as it leaves, and may stop it in the same moment: the cover waits for nothing. */
function leave(): void {
  runInAction(() => (gate.isAway = true))
  if (gate.isLocked || !currentUserStore.at) return
  patternLock.leave()
  if (patternLock.mayBeOn()) open()
  void ask() // a phone may hold this up until the user is back
}
/** Each return judges by the last leaving alone. */
function comeBack(): void {
  const isLocked = gate.isLocked || (gate.isAway && Boolean(currentUserStore.at) && !patternLock.wasShortlyAway())
  const isNew = isLocked && !gate.isLocked
  runInAction(() => Object.assign(gate, { isLocked, isAway: false }))
  if (!isLocked) close()
  if (!isNew) return
  if (patternLock.mayBeOn()) open()
  if (asking) sendPluginsAway()
  void ask()
}

/** Keeps the app behind the user's pattern: at a cold start, and after a while in the background. */
export const PatternLockGate = {
  /** What would act by itself waits as long. */
  get isClosed(): boolean {
    return gate.isLocked || gate.isAway
  },

  /** Once the stores are loaded. Answers how to stop. */
  start(): () => void {
    const isLocked = Boolean(currentUserStore.at) && patternLock.mayBeOn()
    runInAction(() => Object.assign(gate, { isLocked, isAway: false }))
    if (isLocked) open() // nothing of the home is seen before the lock is known to be off
    void ask(true)
    const stops = [
      reaction(
        () => AppStateStore.appState,
        (state) => {
          if (state === 'background') leave()
          if (state === 'active') comeBack()
        },
      ),
      reaction(
        () => !currentUserStore.at,
        (isGone) => isGone && void letOut(),
      ),
    ]
    return () => {
      watch = {}
      stops.forEach((stop) => stop())
    }
  },
}
