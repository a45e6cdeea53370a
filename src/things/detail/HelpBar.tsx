import { useState } from 'react'
import { ConnectionMonitor } from '../../connectivity/socket/ConnectionMonitor'
import { LogUtil } from '../../core/log/LogUtil'
import { globalNavigate } from '../../core/navigation/navigation'
import { hasRoute } from '../../core/registry'
import { I18n } from '../../core/texts/I18n'
import { homepage } from '../model/homepage'
import { DetailActionBar } from './DetailActionBar'
import type { DetailBarEntry } from './DetailBarEntry'
import { DEVICE_LIST_IMG } from './DEVICE_LIST_IMG'

/** The route of the feedback page. */
const feedback = 'NewFeedBackScreen'

/** Checks the connections, and loads the home again. */
async function reload(): Promise<void> {
  ConnectionMonitor.loopCheck()
  await homepage().catch((error: { error?: number }) => LogUtil.info('reload ', error?.error))
}

interface Props {
  /** What the device's page offers that doesn't need the device. */
  entries: readonly DetailBarEntry[]
  /** Leave it out if the page has nothing to offer. */
  hasRetry: boolean
  hasFeedback: boolean
  /** What "Try again" does besides loading the home. */
  tryAgain?(): unknown
}
/** The bar on the page of an unreachable device: "Try again", "Feedback", and what works without the device. */
export function HelpBar({ entries, hasRetry, hasFeedback, tryAgain }: Props) {
  const [busy, setBusy] = useState(false)
  const retry = () => {
    setBusy(true)
    void Promise.all([reload(), tryAgain?.()]).finally(() => setBusy(false))
  }
  const all = [
    ...entries,
    hasRetry && { source: DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_RETRY, text: I18n.t('RETRY'), busy, onPress: retry },
    hasRetry &&
      hasFeedback &&
      hasRoute(feedback) && {
        source: DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_FEEDBACK,
        text: I18n.t('CUSTOM_CAMERA_FEEDBACK'),
        onPress: () => globalNavigate(feedback),
      },
  ]
  return <DetailActionBar actionArray={all.filter((entry) => !!entry)} />
}
