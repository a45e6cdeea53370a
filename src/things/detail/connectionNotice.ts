import { reaction } from 'mobx'
import { ConnectionMonitor } from '../../connectivity/socket/ConnectionMonitor'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { Clock, CloudOff, WifiOff } from '../../ui/icons'
import { sayAloud } from '../../ui/toasts/announce'
import { freshness } from '../model/freshness'

/** Why what is shown may be old, and how old it is; nothing while all reports arrive. */
export function getConnectionNotice(hasAge = true): { icon: typeof Clock; text: string } | undefined {
  const { isNetConnected } = netWorkStore.network
  const isLost = isNetConnected && ConnectionMonitor.showLost
  if (isNetConnected && !isLost && freshness.state !== 'old') return undefined
  const reason = isNetConnected ? isLost && I18n.t('HOME_CONNECTION_LOST') : I18n.t('HOME_NO_NETWORK')
  return {
    icon: isNetConnected ? (isLost ? CloudOff : Clock) : WifiOff,
    text: [reason, hasAge && freshness.says].filter(Boolean).join(' · '),
  }
}

/** Who doesn't see the line hears once that the connection is gone, on whatever page. */
export const tellLostConnection = (): (() => void) =>
  reaction(
    () => getConnectionNotice(false)?.text,
    (text) => text && sayAloud(text),
  )
