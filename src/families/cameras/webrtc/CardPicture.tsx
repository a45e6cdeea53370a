import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { StreamView } from '../../../native/webrtc'
import type { Thing } from '../../../things/model/Thing'
import { VideoStage } from '../shared/VideoStage'
import { LiveLine } from './LiveLine'
import { createCardViewer } from './viewers'

/** A connection for a small picture on another page, without sound. */
export const createCardLine = (thing: Thing): LiveLine => new LiveLine(createCardViewer(), thing, { isSilent: true })

export const CardPicture = observer(function CardPicture({ line, canRetry }: { line: LiveLine; canRetry?: boolean }) {
  return (
    <VideoStage
      phase={line.phase}
      waitText={I18n.t('connected_device_wait')}
      prompt={I18n.t(line.promptTxt)}
      buttons={canRetry ? [{ name: I18n.t('CUSTOM_CAMERA_RETRY'), onPress: () => line.retry() }] : undefined}
    >
      <StreamView stream={line.remoteStream} />
    </VideoStage>
  )
})
