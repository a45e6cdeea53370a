import { reaction } from 'mobx'
import { WsManager } from '../../connectivity/socket/WsManager'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { Clock, CloudOff, WifiOff } from '../../ui/icons'
import { sayAloud } from '../../ui/toasts/announce'
import { freshness } from '../model/freshness'

/** Whether the connection to the cloud is being restored. No notice then: it would move the buttons and vanish at once. */
export const isComingBack = (): boolean => WsManager.connection === 'comingBack'

/** The notice that the shown states may be outdated, why, and since when; undefined while the connection stands. */
export function getConnectionNotice(hasAge = true): { icon: typeof Clock; text: string } | undefined {
  const { isNetConnected } = netWorkStore.network
  const isLost = WsManager.connection === 'lost'
  if (isComingBack() || (!isLost && !freshness.isOld)) return undefined
  const reason = isLost && I18n.t(isNetConnected ? 'HOME_CONNECTION_LOST' : 'HOME_NO_NETWORK')
  return {
    icon: isLost ? (isNetConnected ? CloudOff : WifiOff) : Clock,
    text: [reason, hasAge && freshness.oldListText].filter(Boolean).join(' · '),
  }
}

/** From now on screen readers say when the connection is lost, on any page. Returns a function that ends this. */
export const announceLostConnection = (): (() => void) =>
  reaction(
    () => getConnectionNotice(false)?.text,
    (text) => text && sayAloud(text),
  )
