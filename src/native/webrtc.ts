import { createElement } from 'react'
import { requireNativeComponent, type StyleProp, type ViewStyle } from 'react-native'

// Picture and sound between two ends. The shell brings the web's own interface for it, and a view.

/** One end of a line to a camera, a tablet, … */
export const createPeer = (iceServers: RTCIceServer[]): RTCPeerConnection => new RTCPeerConnection({ iceServers })

/** Asks the user if need be. Whoever opens it stops its tracks: it listens until then. */
export const openMicrophone = (): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({ audio: true, video: false })

const NativeStreamView = requireNativeComponent<{ streamURL?: string; objectFit: 'contain'; style?: object }>(
  'RTCVideoView',
)
interface StreamViewProps {
  stream: MediaStream | undefined
  style?: StyleProp<ViewStyle>
}
/** Shows and plays what comes from the other end; fills its parent. */
export const StreamView = ({ stream, style }: StreamViewProps) =>
  createElement(NativeStreamView, {
    streamURL: (stream as (MediaStream & { toURL?(): string }) | undefined)?.toURL?.(),
    objectFit: 'contain',
    style: [{ flex: 1 }, style],
  })
