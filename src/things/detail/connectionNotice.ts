import { reaction } from 'mobx'
import { WsManager } from '../../connectivity/socket/WsManager'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { Clock, CloudOff, WifiOff } from '../../ui/icons'
import { sayAloud } from '../../ui/toasts/announce'
import { freshness } from '../model/freshness'

/** A line that goes in the next moment would only move what the user is about to press. */
export const isComingBack = (): boolean => WsManager.connection === 'comingBack'

/** Why what is shown may be old, and how old it is; nothing while all reports arrive. */
export function getConnectionNotice(hasAge = true): { icon: typeof Clock; text: string } | undefined {
  const { isNetConnected } = netWorkStore.network
  const isLost = WsManager.connection === 'lost'
  if (isComingBack() || (!isLost && !freshness.isOld)) return undefined
  const reason = isLost && I18n.t(isNetConnected ? 'HOME_CONNECTION_LOST' : 'HOME_NO_NETWORK')
  return {
    icon: isLost ? (isNetConnected ? CloudOff : WifiOff) : Clock,
    text: [reason, hasAge && freshness.says].filter(Boolean).join(' · '),
  }
}

/** A user who doesn't see the line hears once that the connection is lost, on whatever page. Answers how to stop. */
export const tellLostConnection = (): (() => void) =>
  reaction(
    () => getConnectionNotice(false)?.text,
    (text) => text && sayAloud(text),
  )
