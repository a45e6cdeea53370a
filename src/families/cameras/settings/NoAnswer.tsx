import { I18n } from '../../../core/texts/I18n'
import { QuietButton } from '../../../ui/page/Buttons'
import { QXText } from '../../../ui/text/QXText'

/** The camera hasn't told how it is set: says so, and lets it be asked again. */
export const NoAnswer = ({ onRetry }: { onRetry(): void }) => (
  <>
    <QXText role="note">{I18n.t('CUSTOM_CAMERA_CHECK_DEVICE_STATUS')}</QXText>
    <QuietButton name={I18n.t('CUSTOM_CAMERA_RETRY')} onPress={onRetry} />
  </>
)
