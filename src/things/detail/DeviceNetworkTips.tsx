/*
 * Draws a bar with a retry button and, where the app has the feedback route, a button that opens
 * it; a separate line of text tells of a missing connection. A retry starts the connection check,
 * the homepage request and the caller's own step together, and one busy flag marks the button
 * meanwhile.
 */
import { useState } from 'react'
import { ConnectionMonitor } from '../../connectivity/socket/ConnectionMonitor'
import { LogUtil } from '../../core/log/LogUtil'
import { globalNavigate } from '../../core/navigation/navigation'
import { hasRoute } from '../../core/registry'
import { I18n } from '../../core/texts/I18n'
import { QXText } from '../../ui/text/QXText'
import { homepage } from '../model/homepage'
import { DetailActionBar } from './DetailActionBar'
import { DEVICE_LIST_IMG } from './DEVICE_LIST_IMG'

const feedback = 'NewFeedBackScreen'

/** Asks the cloud once more how things stand. */
async function lookAgain(): Promise<void> {
  ConnectionMonitor.loopCheck()
  // A failed request is logged and goes no further, so it can't end the wait for `tryAgain` in
  // `retry` early.
  await homepage().catch((error: { error?: number }) => LogUtil.info('lookAgain ', error?.error))
}

/** What can be done about a device that doesn't answer: look again, or tell us. */
export function HelpBar({ withFeedback = true, tryAgain }: { withFeedback?: boolean; tryAgain?(): unknown }) {
  const [busy, setBusy] = useState(false)
  const retry = () => {
    setBusy(true)
    void Promise.all([lookAgain(), tryAgain?.()]).finally(() => setBusy(false))
  }
  const entries = [
    { source: DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_RETRY, text: I18n.t('RETRY'), busy, onPress: retry },
    withFeedback &&
      hasRoute(feedback) && {
        source: DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_FEEDBACK,
        text: I18n.t('CUSTOM_CAMERA_FEEDBACK'),
        onPress: () => globalNavigate(feedback),
      },
  ]
  // An entry that doesn't apply is `false` in the list and is dropped here.
  return <DetailActionBar actionArray={entries.filter((entry) => !!entry)} />
}

/** The phone itself has no connection. */
export const DeviceNetworkTips = () => (
  <QXText role="heading" accessibilityRole="alert" style={{ textAlign: 'center' }}>
    {I18n.t('CAMERA_NETWORK_NOT_TITLE')}
  </QXText>
)
