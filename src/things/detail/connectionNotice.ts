import { observable, reaction, runInAction } from 'mobx'
import { ConnectionMonitor } from '../../connectivity/socket/ConnectionMonitor'
import { AppStateStore } from '../../core/session/AppStateStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { Clock, CloudOff, WifiOff } from '../../ui/icons'
import { sayAloud } from '../../ui/toasts/announce'
import { freshness } from '../model/freshness'

/** Of the connection that the phone has ended in the background, in ms: a start isn't in doubt any earlier. */
const wayBack = 5000
const comesBack = observable.box(false)
/** A line that goes in the next moment would only move what somebody is about to press. */
export const isComingBack = (): boolean => comesBack.get() && netWorkStore.network.isNetConnected

/** Why what is shown may be old, and how old it is; nothing while all reports arrive. */
export function getConnectionNotice(hasAge = true): { icon: typeof Clock; text: string } | undefined {
  const { isNetConnected } = netWorkStore.network
  const isLost = isNetConnected && ConnectionMonitor.showLost
  if (isComingBack() || (isNetConnected && !isLost && !freshness.isOld)) return undefined
  const reason = isNetConnected ? isLost && I18n.t('HOME_CONNECTION_LOST') : I18n.t('HOME_NO_NETWORK')
  return {
    icon: isNetConnected ? (isLost ? CloudOff : Clock) : WifiOff,
    text: [reason, hasAge && freshness.says].filter(Boolean).join(' · '),
  }
}

/** Who doesn't see the line hears once that the connection is gone, on whatever page. Answers how to stop. */
export function tellLostConnection(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const set = (is: boolean) => runInAction(() => comesBack.set(is))
  const stops = [
    reaction(
      () => AppStateStore.appState === 'background',
      (isAway) => {
        clearTimeout(timer)
        if (isAway) set(true)
        else timer = setTimeout(() => set(false), wayBack)
      },
    ),
    reaction(
      () => getConnectionNotice(false)?.text,
      (text) => text && sayAloud(text),
    ),
    () => clearTimeout(timer),
  ]
  return () => stops.forEach((stop) => stop())
}
