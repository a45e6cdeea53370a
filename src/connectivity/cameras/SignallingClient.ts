import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { request, send } from '../http/request'

const tag = 'SignallingClient '

/** The addresses and token with which the app connects to a camera, valid for one viewing. Never logged. */
export interface Signalling {
  url: string
  token: string
  iceServers: RTCIceServer[]
}
const signallingRequest = request<{ deviceid: string }, Signalling>({ method: 'POST', path: 'CAMERA_SIGNALLING' })

/** Asks the cloud how to connect to a camera. Undefined if that fails. */
export async function askForSignalling(deviceid: string): Promise<Signalling | undefined> {
  const { error, data } = await send(signallingRequest, { deviceid })
  if (error === 0 && data?.url) return data
  LogUtil.warn(tag, 'no line for ', deviceid, ' ', error)
  return undefined
}

/** The functions that `SignallingClient` calls when a message arrives or the socket changes. */
export interface SignallingEvents {
  open(): void
  answer(description: RTCSessionDescriptionInit): void
  candidate(candidate: RTCIceCandidateInit): void
  /** The camera has too many viewers. */
  busy(code: number): void
  /** The camera has ended the connection, or the socket was closed. */
  gone(): void
}
interface Message {
  type: 'offer' | 'answer' | 'candidate' | 'busy' | 'bye'
  data?: any
}

/** Exchanges the messages by which app and camera set up their WebRTC connection. */
export class SignallingClient {
  private socket?: WebSocket

  constructor(
    private readonly signalling: Signalling,
    private readonly on: SignallingEvents,
  ) {}

  open(): void {
    const { url, token } = this.signalling
    const socket = new WebSocket(`${url}${url.includes('?') ? '&' : '?'}token=${encodeURIComponent(token)}`)
    this.socket = socket
    socket.onopen = () => this.on.open()
    socket.onmessage = ({ data }) => this.handleMessage(String(data))
    socket.onclose = () => {
      if (this.socket !== socket) return
      this.socket = undefined
      this.on.gone()
    }
  }
  private handleMessage(text: string): void {
    try {
      const { type, data } = JSON.parse(text) as Message
      if (type === 'answer' || type === 'candidate') this.on[type](data)
      else if (type === 'busy') this.on.busy(data?.code)
      else if (type === 'bye') this.on.gone()
    } catch (error) {
      LogUtil.warn(tag, 'unreadable message ', nameFailure(error))
    }
  }

  /** Fails while the socket isn't open. */
  private send(message: Message): void {
    if (this.socket?.readyState !== WebSocket.OPEN) throw new Error('signalling is closed')
    this.socket.send(JSON.stringify(message))
  }
  sendSdpOffer(description: RTCSessionDescriptionInit): void {
    this.send({ type: 'offer', data: { type: description.type, sdp: description.sdp } })
  }
  sendIceCandidate(candidate: RTCIceCandidateInit): void {
    this.send({ type: 'candidate', data: candidate })
  }
  close(): void {
    const { socket } = this
    this.socket = undefined
    if (socket?.readyState === WebSocket.OPEN) socket.send(JSON.stringify({ type: 'bye' } satisfies Message))
    socket?.close()
  }
}
