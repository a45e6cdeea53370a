import { reaction } from 'mobx'
import { getQXColorScheme, getThemeColor } from '../../../../core/look/ColorSchemeUtil'
import { attempt } from '../../../../core/launch/attempt'
import { AppStateStore } from '../../../../core/session/AppStateStore'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { type Layer, openLayer } from '../../../../ui/overlays/layers'
import { patternLock } from './patternLock'

/** After the user has been signed out, the sign-in takes the place of the home before the cover goes. */
const signOutTime = 500

let cover: Layer | undefined
/** There while an app that was open is in the background. A phone may hold it up until the user is back. */
let leaving: Promise<void> | undefined

const close = () => cover?.close()
const open = () =>
  (cover ??= openLayer(null, {
    backdrop: getThemeColor(getQXColorScheme()).appBackgroundColor,
    isForemost: true,
    onClosed: () => (cover = undefined),
  }))

/** Asks for the pattern if the lock is on. */
async function ask(): Promise<void> {
  if (!currentUserStore.at || !(await patternLock.isOn())) return close()
  const layer = open()
  const { ForceGroundCheckGestureScreen } = await import('./ForceGroundCheckGestureScreen')
  layer.setContent(<ForceGroundCheckGestureScreen onRight={close} />)
}

async function onAppState(state: string | null): Promise<void> {
  if (state === 'background' && !cover && currentUserStore.at)
    leaving = attempt('patternLock leave', patternLock.leave).then(ask)
  if (state !== 'active' || !leaving) return
  await leaving
  leaving = undefined
  if (await patternLock.wasShortlyAway()) close()
}

/** Keeps the app behind the user's pattern: at a cold start, and after a while in the background. */
export const PatternLockGate = {
  /** Once the stores are loaded. Answers how to stop. */
  start(): () => void {
    if (currentUserStore.at) open() // nothing of the home is seen before the lock is known to be off
    void ask()
    const stops = [
      reaction(
        () => AppStateStore.appState,
        (state) => void onAppState(state),
      ),
      reaction(
        () => !currentUserStore.at,
        (isGone) => isGone && close(),
        { delay: signOutTime },
      ),
    ]
    return () => stops.forEach((stop) => stop())
  },
}
