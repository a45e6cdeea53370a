import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { StreamView } from '../../../native/webrtc'
import type { Thing } from '../../../things/model/Thing'
import { VideoStage } from '../shared/VideoStage'
import { LiveConnection } from './LiveConnection'
import { createCardViewer } from './viewers'

/** Connects to a camera without sound, for its small picture in `CardPicture`. */
export const createCardConnection = (thing: Thing): LiveConnection =>
  new LiveConnection(createCardViewer(), thing, { isSilent: true })

/** The small live picture of a camera on another page. */
export const CardPicture = observer(function CardPicture({
  connection,
  canRetry,
}: {
  connection: LiveConnection
  canRetry?: boolean
}) {
  return (
    <VideoStage
      phase={connection.phase}
      waitText={I18n.t('connected_device_wait')}
      prompt={I18n.t(connection.promptTxt)}
      buttons={canRetry ? [{ name: I18n.t('CUSTOM_CAMERA_RETRY'), onPress: () => connection.retry() }] : undefined}
    >
      <StreamView stream={connection.remoteStream} />
    </VideoStage>
  )
})
