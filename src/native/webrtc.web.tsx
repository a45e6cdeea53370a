import { useEffect, useRef, useState } from 'react'
import { DeviceEventEmitter, View } from 'react-native'
import { takePiece } from './standIns/arrivals'
import { followMicrophone } from './standIns/sound'
import { describeLook } from './standIns/testPicture'
import { findStreamLook, joinAsCamera } from './standIns/farEnds'
import type * as Native from './webrtc'

/** The browser's own class, or an empty one in tests. */
const Standard = globalThis.RTCPeerConnection ?? (class {} as typeof RTCPeerConnection)

/** A video connection that the simulator's panel can interrupt: it then reports "disconnected" for a while. */
class Connection extends Standard {
  private isCut = false
  private readonly cutting = DeviceEventEmitter.addListener(
    'cutLines',
    ({ milliseconds }: { milliseconds: number }) => {
      if (this.connectionState !== 'connected') return
      this.setCut(true)
      setTimeout(() => this.setCut(false), milliseconds)
    },
  )
  private setCut(isCut: boolean): void {
    this.isCut = isCut
    if (super.connectionState !== 'closed') this.dispatchEvent(new Event('connectionstatechange'))
  }
  /** The real state, or "disconnected" while the panel interrupts the connection. */
  override get connectionState(): RTCPeerConnectionState {
    return this.isCut ? 'disconnected' : super.connectionState
  }
  /** Also collects the files that the camera sends over the channel. */
  override createDataChannel(label: string, options?: RTCDataChannelInit): RTCDataChannel {
    const channel = super.createDataChannel(label, options)
    channel.binaryType = 'arraybuffer'
    channel.addEventListener('message', ({ data }) => data instanceof ArrayBuffer && takePiece(data))
    return channel
  }
  override close(): void {
    this.cutting.remove()
    super.close()
  }
}

/** Creates the phone's end, and starts the simulated camera at the other end, which runs in this page, too. */
export const createPeer: typeof Native.createPeer = ([server]) => {
  if (server?.username) void joinAsCamera(server.username)
  return new Connection()
}
export const openMicrophone: typeof Native.openMicrophone = async () =>
  followMicrophone(await navigator.mediaDevices.getUserMedia({ audio: true }))

export const StreamView: typeof Native.StreamView = (({ stream, style }) => {
  const video = useRef<HTMLVideoElement>(null)
  const [label, setLabel] = useState('')
  useEffect(() => {
    const player = video.current!
    player.srcObject = stream ?? null
    if (!stream) return undefined
    player.play().catch(() => {
      player.muted = true // browsers play sound only after a press
      return player.play().catch(() => undefined)
    })
    const timer = setInterval(() => {
      const look = findStreamLook(stream.id)
      if (look) setLabel(describeLook(look))
    }, 200)
    return () => clearInterval(timer)
  }, [stream])
  return (
    <View accessibilityRole="image" accessibilityLabel={label} style={[{ flex: 1, backgroundColor: '#101317' }, style]}>
      <video
        ref={video}
        playsInline
        style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'contain' }}
      />
    </View>
  )
}) as typeof Native.StreamView
