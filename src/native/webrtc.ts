import { createElement } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { mediaDevices, type MediaStream as PhoneStream, RTCPeerConnection as Peer, RTCView } from 'react-native-webrtc'

// Video and sound between the phone and a camera or tablet. The package has the same functions as browsers, but own types.

/** Creates the phone's end of a video connection. */
export const createPeer = (iceServers: RTCIceServer[]): RTCPeerConnection =>
  new Peer({ iceServers }) as unknown as RTCPeerConnection

/** Opens the microphone, and asks for the permission if need be. It stays on until the caller stops the stream's tracks. */
export const openMicrophone = (): Promise<MediaStream> =>
  mediaDevices.getUserMedia({ audio: true, video: false }) as unknown as Promise<MediaStream>

interface StreamViewProps {
  stream: MediaStream | undefined
  style?: StyleProp<ViewStyle>
}
/** Shows and plays what comes from the other end; fills its parent. */
export const StreamView = ({ stream, style }: StreamViewProps) =>
  createElement(RTCView, {
    streamURL: (stream as unknown as PhoneStream | undefined)?.toURL(),
    objectFit: 'contain',
    style: [{ flex: 1 }, style],
  })
