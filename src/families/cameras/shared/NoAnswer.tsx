import { observer } from 'mobx-react-lite'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { QuietButton } from '../../../ui/page/Buttons'
import { ErrorState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'

/** Why a camera doesn't answer, as a text. Observers are updated when the network changes. */
export const explainNoAnswer = () =>
  I18n.t(netWorkStore.network.isNetConnected ? 'CUSTOM_CAMERA_CHECK_DEVICE_STATUS' : 'CUSTOM_CAMERA_NETWORK_OFFLINE')

/** Says why the camera doesn't answer, with "Try again". Replaces a page's content. */
export const NoAnswerState = observer(function NoAnswerState({ onRetry }: { onRetry(): void }) {
  return <ErrorState desc={explainNoAnswer()} onRetry={onRetry} />
})
/** Says why the camera doesn't answer, with "Try again". A line above content that is already shown. */
export const NoAnswer = observer(function NoAnswer({ onRetry }: { onRetry(): void }) {
  return (
    <>
      <QXText role="note">{explainNoAnswer()}</QXText>
      <QuietButton name={I18n.t('CUSTOM_CAMERA_RETRY')} onPress={onRetry} />
    </>
  )
})
