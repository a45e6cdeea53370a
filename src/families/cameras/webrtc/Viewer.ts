import { askForSignalling, type Signalling, SignallingClient } from '../../../connectivity/cameras/SignallingClient'
import { DataChannelCommand, WebrtcFetch } from '../../../connectivity/cameras/WebrtcFetch'
import { WebrtcParser } from '../../../connectivity/cameras/WebrtcParser'
import { EVENT_ID, EVENT_KEY, EVENT_VALUE } from '../../../connectivity/statistics/events'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { getMicrophone, PermissionsModule } from '../../../native/permissions'
import { nativeSleep } from '../../../native/timers'
import { createPeer, openMicrophone } from '../../../native/webrtc'
import type { Thing } from '../../../things/model/Thing'
import { createStatistics } from './readStatistics'
import { rewriteOffer } from './rewriteOffer'

export const PeerConnectionState = {
  NEW: 'new',
  CONNECTING: 'connecting',
  CONNECTED: 'connected',
  DISCONNECTED: 'disconnected',
  FAILED: 'failed',
  CLOSED: 'closed',
} as const
export type PeerConnectionState = (typeof PeerConnectionState)[keyof typeof PeerConnectionState]

/** `LINE_BUSY`: the camera accepts no more viewers. */
export const WebRTCErrorCode = { LINE_BUSY: 4100 } as const

const second = 1000

/** The record of one connection to a camera. */
export interface ViewerRecord {
  /** The camera's id. Compare it before using `webrtcFetch`. */
  deviceid?: string
  signalingClient?: SignallingClient
  rtcPeerConnection?: RTCPeerConnection
  /** The microphone. */
  localStream?: MediaStream
  remoteStream?: MediaStream
  dataChannel?: RTCDataChannel
  webrtcFetch?: WebrtcFetch
  readStatistics?: ReturnType<typeof createStatistics>
  dataStatsInterval?: ReturnType<typeof setInterval>
  offerInterval?: ReturnType<typeof setInterval>
  /** Set while this is the current connection. */
  hasNew?: boolean
}
/** News of a connection. Only what has changed is set. */
export interface ViewerStatus {
  videoState?: PeerConnectionState
  remoteStream?: MediaStream
  /** Bytes in the last second. */
  bps?: number
  fps?: number
  batteryValue?: number
  canTurn?: boolean
  /** Why the connection has failed. */
  code?: number
  /** A message from the camera that isn't handled here. */
  message?: string
}

interface Options {
  hasMicrophone?: boolean
  /** Counts connections in the statistics, and asks for the version of the camera's app. */
  isCounted?: boolean
  /** Name of the data channel. Without a name there is no channel. */
  channel?: string
  /** Photos and recordings can be loaded over the data channel. */
  canFetch?: boolean
  /** Some cameras need numbers in place of names in the offer. */
  isRewritten?: boolean
  /** How many times the offer is sent, with a second in between. */
  offers?: number
}

/** The user has refused the microphone. Asking at each start would end the picture, as it covers the app. */
let wasRefused = false
export const isMicrophoneAllowed = async (): Promise<boolean> =>
  (await PermissionsModule.check(getMicrophone())) === 'granted'

type OnStatus = (status: ViewerStatus) => void
const countEvent = (value: string) =>
  StatisticsUtil.onSubmitStatisticsEvent(EVENT_ID.ORVANE_CAMERA, EVENT_KEY.WEBRTC, value)
/** Mutes or unmutes streams. */
const setEnabled = (streams: readonly (MediaStream | undefined)[], enabled: boolean): void => {
  for (const track of streams.flatMap((stream) => stream?.getAudioTracks() ?? [])) track.enabled = enabled
}

/** Reads a message that a camera sends by itself: "name:value". */
function readMessage(text: string): ViewerStatus {
  const [name, value] = text.split(':')
  if (name === DataChannelCommand.APP_VERSION_RESP) return { canTurn: value === '0' }
  const percent = Number(value)
  if (name === DataChannelCommand.BATTERY_VALUE_UPDATE) return value && percent >= 0 ? { batteryValue: percent } : {}
  return { message: text }
}

/** A connection stays open for this long after its last message, so that the camera gets it. */
const lastMessageTime = 300

/**
 * Connects to a camera over WebRTC, one at a time. Pages pass their own record, so that a page that closes late doesn't
 * end the next page's connection.
 */
export class Viewer {
  /** Empty while there is no connection. */
  viewer: ViewerRecord = {}

  constructor(
    private readonly name: string,
    private readonly options: Options,
  ) {}

  private get tag(): string {
    return `Viewer ${this.name} `
  }
  private log(what: string, error?: unknown): void {
    LogUtil.info(this.tag, what, ' ', error ? nameFailure(error) : '')
  }

  /** Connects to a camera, and ends the previous connection. `onStatus` gets the news until the new one is stopped. */
  async startView(
    _flag: false,
    checkDeviceEnable: () => boolean,
    onStatus: OnStatus,
    thing: Pick<Thing, 'deviceid'>,
  ): Promise<void> {
    this.stopViewer()
    const record: ViewerRecord = { deviceid: thing.deviceid, hasNew: true }
    this.viewer = record
    const report: OnStatus = (status) => record.hasNew && onStatus(status)
    if (!checkDeviceEnable()) return
    report({ videoState: PeerConnectionState.NEW })
    const signalling = await askForSignalling(thing.deviceid).catch((error) => this.log('no signalling', error))
    if (!record.hasNew) return
    if (!signalling) return report({ videoState: PeerConnectionState.FAILED })
    try {
      this.connectPeer(record, signalling, report)
    } catch (error) {
      this.log('no connection', error)
      report({ videoState: PeerConnectionState.FAILED })
    }
  }

  /** Creates the connection, and the signalling with which phone and camera agree on it. */
  private connectPeer(record: ViewerRecord, signalling: Signalling, report: OnStatus): void {
    const peer = createPeer(signalling.iceServers)
    record.rtcPeerConnection = peer
    peer.ontrack = ({ streams: [stream] }) => {
      record.remoteStream = stream
      report({ remoteStream: stream })
    }
    peer.onconnectionstatechange = () => this.onConnectionState(record, report)
    this.openSignalling(record, new SignallingClient(signalling, this.createHandlers(record, report)))
  }

  /** Starts the signalling, and sends the camera the addresses at which the phone can be reached. */
  private openSignalling(record: ViewerRecord, client: SignallingClient): void {
    record.signalingClient = client
    record.rtcPeerConnection!.onicecandidate = ({ candidate }) => {
      if (candidate) this.attempt('candidate not sent', () => client.sendIceCandidate(candidate.toJSON()))
    }
    client.open()
  }
  /** Does the work. If it fails, only logs this. */
  private attempt(what: string, work: () => void): void {
    try {
      work()
    } catch (error) {
      this.log(what, error)
    }
  }

  /** Creates the handlers for what the camera answers while the connection is set up. */
  private createHandlers(record: ViewerRecord, report: OnStatus) {
    const peer = record.rtcPeerConnection!
    let hasFailed = false
    const fail = (code?: number) => {
      const isUp = peer.connectionState === 'connected' || peer.connectionState === 'disconnected'
      if (isUp || hasFailed) return // signalling isn't needed once the connection is up
      hasFailed = true
      report({ videoState: PeerConnectionState.FAILED, code })
    }
    let isAnswered = false
    let onAnswered: () => void = () => undefined
    const answered = new Promise<void>((done) => (onAnswered = done))
    return {
      open: () =>
        void this.prepareOffer(record, report).catch((error) => {
          this.log('no offer', error)
          fail()
        }),
      answer: (description: RTCSessionDescriptionInit) => {
        if (isAnswered) return // the camera may answer each of the offers
        isAnswered = true
        peer.setRemoteDescription(description).then(onAnswered, (error) => this.log('answer refused', error))
      },
      candidate: (candidate: RTCIceCandidateInit) =>
        void answered
          .then(() => peer.addIceCandidate(candidate))
          .catch((error) => this.log('candidate refused', error)),
      busy: (code: number = WebRTCErrorCode.LINE_BUSY) => fail(code),
      gone: () => fail(),
    }
  }

  /** Adds sound, picture and data channel to the connection, then offers it to the camera. */
  private async prepareOffer(record: ViewerRecord, report: OnStatus): Promise<void> {
    const peer = record.rtcPeerConnection!
    const { isCounted, isRewritten, channel, offers = 1 } = this.options
    const microphone = await this.takeMicrophone(record)
    if (!record.hasNew) return
    // keep this order: cameras know the tracks by their position
    if (microphone) for (const track of microphone.getAudioTracks()) peer.addTrack(track, microphone)
    else peer.addTransceiver('audio', { direction: 'recvonly' })
    peer.addTransceiver('video', { direction: 'recvonly' })
    if (channel) this.openChannel(record, peer.createDataChannel(channel), report)
    const offer = await peer.createOffer()
    if (!record.hasNew) return
    await peer.setLocalDescription(isRewritten ? { type: 'offer', sdp: rewriteOffer(offer.sdp ?? '') } : offer)
    if (!record.hasNew) return
    this.sendSdpOfferOnSchedule(record, offers)
    if (isCounted) countEvent(EVENT_VALUE.WEBRTC.SEND_OFFER)
  }
  /** Opens the microphone, muted until the user talks. Without it the connection only receives. */
  private async takeMicrophone(record: ViewerRecord): Promise<MediaStream | undefined> {
    if (!this.options.hasMicrophone) return undefined
    if (wasRefused && (!(await isMicrophoneAllowed()) || !record.hasNew)) return undefined
    try {
      const stream = await openMicrophone()
      wasRefused = false
      if (!record.hasNew) {
        for (const track of stream.getTracks()) track.stop() // the user left before allowing it
        return undefined
      }
      setEnabled([stream], false)
      record.localStream = stream
      return stream
    } catch (error) {
      wasRefused = true
      this.log('create local audio fail', error)
      return undefined
    }
  }
  /** Offers the connection to the camera this many times, once a second, as it may miss some. */
  private sendSdpOfferOnSchedule(record: ViewerRecord, times: number): void {
    const sendOffer = () =>
      this.attempt('sendSdpOffer fail', () =>
        record.signalingClient!.sendSdpOffer(record.rtcPeerConnection!.localDescription!),
      )
    sendOffer()
    let sent = 1
    if (sent >= times) return
    record.offerInterval = setInterval(() => {
      sendOffer()
      if (++sent >= times) clearInterval(record.offerInterval)
    }, second)
  }
  /** Handles what the camera sends over the data channel: files, and messages. */
  private openChannel(record: ViewerRecord, channel: RTCDataChannel, report: OnStatus): void {
    const parser = new WebrtcParser()
    const fetch = this.options.canFetch ? new WebrtcFetch(channel, parser) : undefined
    record.dataChannel = channel
    record.webrtcFetch = fetch
    channel.onclose = () => {
      fetch?.close()
      report({ videoState: PeerConnectionState.CLOSED }) // the connection would notice only after some seconds
    }
    channel.onmessage = (event) => {
      if (typeof event.data !== 'string') return // a file, which native code handles
      if (parser.mJsonParser.check(event.data)) parser.onmessage(event)
      else report(readMessage(event.data))
    }
  }

  /** Reports a changed state, and reads statistics while the connection is up. */
  private onConnectionState(record: ViewerRecord, report: OnStatus): void {
    const state = record.rtcPeerConnection?.connectionState
    if (!state || !record.hasNew) return
    if (this.options.isCounted) countEvent(`PeerConnectionState_${state}`)
    report({ videoState: state })
    if (state !== PeerConnectionState.CONNECTED) return
    if (this.options.isCounted) setTimeout(() => this.sendMessage(DataChannelCommand.APP_VERSION_REQ, record), second)
    clearInterval(record.dataStatsInterval)
    const read = (record.readStatistics ??= createStatistics(record))
    record.dataStatsInterval = setInterval(() => void read().then((status) => status && report(status)), second)
  }

  /** Sends a message to the camera. False without an open data channel. */
  sendMessage(text: string, { dataChannel } = this.viewer): boolean {
    if (dataChannel?.readyState !== 'open') {
      this.log(`unheard ${text}`)
      return false
    }
    this.attempt(`unsent ${text}`, () => dataChannel.send(text))
    return true
  }
  /** Turns the phone's microphone on or off. False if the connection has none. */
  setLocalAudioTracksEnabled(enabled: boolean, { localStream } = this.viewer): boolean {
    setEnabled([localStream], enabled)
    return Boolean(localStream)
  }
  /** Turns the camera's sound on or off, on this phone only. */
  setRemoteAudioTracksEnabled(enabled: boolean, { remoteStream } = this.viewer): void {
    setEnabled([remoteStream], enabled)
  }

  /** Ends the connection. */
  stopViewer(record = this.viewer): void {
    if (record === this.viewer) this.viewer = {}
    record.hasNew = false
    clearInterval(record.dataStatsInterval)
    clearInterval(record.offerInterval)
    for (const track of record.localStream?.getTracks() ?? []) track.stop()
    setEnabled([record.remoteStream], false)
    record.webrtcFetch?.close()
    const { dataChannel, signalingClient, rtcPeerConnection: peer } = record
    const closeConnection = () => {
      signalingClient?.close()
      peer?.close()
    }
    const wasOpen = dataChannel?.readyState === 'open' // phones report the closing only later
    dataChannel?.close()
    // a channel that closes by itself still sends its last message, such as "I'm leaving"
    if (wasOpen) void nativeSleep(lastMessageTime).then(closeConnection)
    else closeConnection()
  }
}
