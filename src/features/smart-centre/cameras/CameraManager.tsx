import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { P2pSession } from '../../../families/cameras/p2p/P2pSession'
import { readCamera } from '../../../families/cameras/p2p/readCamera'
import { VideoStage } from '../../../families/cameras/shared/VideoStage'
import { CardPicture, createCardConnection } from '../../../families/cameras/webrtc/CardPicture'
import type { LiveConnection } from '../../../families/cameras/webrtc/LiveConnection'
import { I18n } from '../../../core/texts/I18n'
import { CameraView } from '../../../native/views'
import type { Thing } from '../../../things/model/Thing'
import { CameraType, getCameraInfo } from '../core/facts'

/** What the tab needs of any kind of camera. */
interface LiveCamera {
  start(): void
  stop(): void
  /** There is no picture; in its place the view shows the reason, with a button. */
  readonly needsHelp: boolean
  readonly View: ComponentType
}

/** A camera with a direct connection to the phone. It plays without sound. */
class P2PCamera implements LiveCamera {
  private readonly session: P2pSession
  constructor(device: Thing) {
    this.session = new P2pSession(() => readCamera(device))
  }
  start(): void {
    this.session.focus()
  }
  stop(): void {
    this.session.blur()
  }
  get needsHelp(): boolean {
    return this.session.phase === 'prompt'
  }
  readonly View = observer(() => {
    const { link, phase, prompt, isShown } = this.session
    return (
      <VideoStage
        phase={phase}
        waitText={I18n.t('connected_device_wait')}
        prompt={prompt && I18n.t(prompt)}
        buttons={[{ name: I18n.t('CUSTOM_CAMERA_RETRY'), onPress: () => this.session.retry() }]}
      >
        {isShown && link && <CameraView p2pInfo={link} />}
      </VideoStage>
    )
  })
}

/** A camera that streams over WebRTC. */
class WebRTCCamera implements LiveCamera {
  private readonly connection: LiveConnection
  constructor(device: Thing) {
    this.connection = createCardConnection(device)
  }
  start(): void {
    this.connection.open()
  }
  stop(): void {
    this.connection.close()
  }
  get needsHelp(): boolean {
    return this.connection.phase === 'prompt'
  }
  readonly View = () => <CardPicture connection={this.connection} canRetry />
}

/** One camera on the tab. It is connected only while it is visible. */
export class CameraManager {
  readonly camera: LiveCamera
  private connecting = false

  constructor(device: Thing) {
    const isWebRTC = getCameraInfo(device).cameraType === CameraType.WebRTC
    this.camera = isWebRTC ? new WebRTCCamera(device) : new P2PCamera(device)
  }
  get View(): ComponentType {
    return this.camera.View
  }
  connect(): void {
    if (!this.connecting) this.camera.start()
    this.connecting = true
  }
  disconnect(): void {
    if (this.connecting) this.camera.stop()
    this.connecting = false
  }
}
