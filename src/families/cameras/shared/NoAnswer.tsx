import { observer } from 'mobx-react-lite'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { QuietButton } from '../../../ui/page/Buttons'
import { ErrorState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'

/** Why a camera hasn't told; follows the network for whoever observes. */
export const getReason = () =>
  I18n.t(netWorkStore.network.isNetConnected ? 'CUSTOM_CAMERA_CHECK_DEVICE_STATUS' : 'CUSTOM_CAMERA_NETWORK_OFFLINE')

/** The camera hasn't told what the page shows: says why, and lets it be asked again. */
export const NoAnswerState = observer(function NoAnswerState({ onRetry }: { onRetry(): void }) {
  return <ErrorState desc={getReason()} onRetry={onRetry} />
})
/** The same above what is known all the same. */
export const NoAnswer = observer(function NoAnswer({ onRetry }: { onRetry(): void }) {
  return (
    <>
      <QXText role="note">{getReason()}</QXText>
      <QuietButton name={I18n.t('CUSTOM_CAMERA_RETRY')} onPress={onRetry} />
    </>
  )
})
