import { createElement } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { mediaDevices, type MediaStream as PhoneStream, RTCPeerConnection as Peer, RTCView } from 'react-native-webrtc'

// Picture and sound between two ends. The package follows the web's own interface, under types of its own.

/** One end of a line to a camera, a tablet, … */
export const createPeer = (iceServers: RTCIceServer[]): RTCPeerConnection =>
  new Peer({ iceServers }) as unknown as RTCPeerConnection

/** Asks the user if need be. The caller stops its tracks: the microphone is on until then. */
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
