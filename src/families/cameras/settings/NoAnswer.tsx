import { I18n } from '../../../core/texts/I18n'
import type { P2pLink } from '../../../native/cameras'
import { QuietButton } from '../../../ui/page/Buttons'
import { useOnce } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { relink } from './cameraValues'

/** The camera hasn't told how it is set: says so, and brings the link back before it is asked again. */
export function NoAnswer({ link, onRetry }: { link: P2pLink | undefined; onRetry(): void }) {
  const [isBusy, press] = useOnce(async () => {
    if (link) await relink(link)
    onRetry()
  })
  return (
    <>
      <QXText role="note">{I18n.t('CUSTOM_CAMERA_CHECK_DEVICE_STATUS')}</QXText>
      <QuietButton name={I18n.t('CUSTOM_CAMERA_RETRY')} busy={isBusy} onPress={press} />
    </>
  )
}
