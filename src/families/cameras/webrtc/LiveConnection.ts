import { action, computed, observable, observableRef, reaction, runInAction } from 'mobx'
import { AppState } from 'react-native'
import { DataChannelCommand, type WebrtcFetch } from '../../../connectivity/cameras/WebrtcFetch'
import { EVENT_ID, EVENT_KEY, EVENT_VALUE } from '../../../connectivity/statistics/events'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { toast } from '../../../ui/toasts/ToastUtil'
import { type AudioRoute, holdAudioRoute } from '../shared/audioRoute'
import { mayTalk } from '../shared/CameraPermissionUtil'
import type { StagePhase } from '../shared/VideoStage'
import {
  isMicrophoneAllowed,
  PeerConnectionState,
  type Viewer,
  type ViewerRecord,
  type ViewerStatus,
  WebRTCErrorCode,
} from './Viewer'

/** How long the app waits for the picture. */
const pictureTimeout = 20_000
const { NEW, CONNECTING, CONNECTED, FAILED } = PeerConnectionState

/** Waits until the data channel is open, which takes a moment longer than the picture. */
const whenOpen = async (channel: RTCDataChannel | undefined): Promise<unknown> =>
  channel?.readyState === 'connecting' && new Promise((done) => channel.addEventListener('open', done, { once: true }))

interface Options {
  startsWithSound?: boolean
  /** The camera gets a message for each change, and when the user leaves. */
  sendsMessages?: boolean
  /** The loudspeaker goes on when the user talks, not when they listen. */
  isCallLike?: boolean
  /** There is no sound, and no button for it. */
  isSilent?: boolean
}

/** A page's live connection to a camera. Call `open` when the page opens and `close` when it closes. */
export class LiveConnection {
  @observable accessor videoState: PeerConnectionState = NEW
  @observableRef accessor remoteStream: MediaStream | undefined
  /** Bytes in the last second. */
  @observable accessor bps = 0
  @observable accessor fps = 0
  @observable accessor batteryValue: number | undefined
  @observable accessor canTurn = false
  /** The camera's sound is on. */
  @observable accessor isListening: boolean
  /** The phone's microphone is on. */
  @observable accessor isTalking = false
  /** Why the connection has failed; see `WebRTCErrorCode`. */
  @observable private accessor code: number | undefined
  /** The connection is wanted: the page is open, and the app isn't in the background. */
  @observable accessor isOpen = false
  /** No other page covers this one. */
  private isFront = true
  /** The record of this page's connection. Another page may have taken over the viewer. */
  private viewing: ViewerRecord = {}
  private audioRoute?: AudioRoute
  private isLoud = false
  private timer?: ReturnType<typeof setTimeout>
  /** Functions that end the subscriptions of an open connection. */
  private unsubscribers: (() => void)[] = []

  constructor(
    readonly viewer: Viewer,
    private readonly opened: Thing,
    private readonly options: Options = {},
  ) {
    this.isListening = Boolean(options.startsWithSound)
  }
  get thing(): Thing {
    return findCurrent(this.opened) ?? this.opened
  }

  /** Says that the phone or the camera is offline, so that there can't be a picture. */
  @computed private get obstacle(): TextKey | undefined {
    if (!netWorkStore.network.isNetConnected) return 'CUSTOM_CAMERA_NETWORK_OFFLINE'
    return DeviceHelper.isOnline(this.thing) ? undefined : 'CUSTOM_CAMERA_DEVICE_OFFLINE'
  }
  /** Whether the phone and the camera are online. */
  readonly _checkDeviceEnable = (): boolean => !this.obstacle
  @computed get phase(): StagePhase {
    if (this.obstacle) return 'prompt'
    if (this.videoState === CONNECTED) return 'playing'
    return this.videoState === NEW || this.videoState === CONNECTING ? 'waiting' : 'prompt'
  }
  /** Why there is no picture, as text for the user. */
  @computed get promptTxt(): TextKey {
    if (this.obstacle) return this.obstacle
    return this.code === WebRTCErrorCode.LINE_BUSY
      ? 'IOT_CAMERA_LOGIN_PERSON_TOO_MUCH'
      : 'CUSTOM_CAMERA_CHECK_DEVICE_STATUS'
  }
  /** Whether the tools can be used: only while there is a picture. */
  @computed get isEnabled(): boolean {
    return this.phase === 'playing'
  }

  open(): void {
    const app = AppState.addEventListener('change', (state) => {
      if (state === 'background') this.disconnect()
      else if (state === 'active') this.connect()
    })
    this.unsubscribers = [
      () => app.remove(),
      reaction(this._checkDeviceEnable, (isBack) => {
        if (!isBack) this.endTalk()
        else if (this.isOpen && this.videoState !== CONNECTED) this.retry()
      }),
    ]
    this.connect()
  }
  close(): void {
    for (const unsubscribe of this.unsubscribers.splice(0)) unsubscribe()
    this.disconnect()
  }
  /** Another page covers this one: mutes both directions. Keeps the connection, as recordings are loaded over it. */
  onCovered = (): void => {
    this.endTalk()
    this.isFront = false
    this.releaseAudio()
    if (this.isListening) this.turnSound()
  }
  /** This page is in front again: restores the sound, and the connection if it was lost. */
  onSeen = (): void => {
    const wasCovered = !this.isFront
    this.isFront = true
    if (!this.isOpen) return
    this.holdAudio()
    const isLost = !this.obstacle && this.phase === 'prompt'
    if (isLost || this.viewing !== this.viewer.viewer) this.retry()
    else if (wasCovered && this.isListening) this.turnSound()
  }
  /** The camera's sound is on and this page is in front. */
  private get isAudible(): boolean {
    return this.isListening && this.isFront
  }
  /** Turns the camera's sound on or off, as `isAudible` says. */
  private turnSound(): void {
    this.viewer.setRemoteAudioTracksEnabled(this.isAudible, this.viewing)
    this.sendState(DataChannelCommand.AUDIO_ON_REQ, DataChannelCommand.AUDIO_OFF_REQ, this.isAudible)
  }
  /** Reserves the phone's sound output for this connection, as long as its page is in front. */
  private holdAudio(): void {
    if (this.audioRoute || this.options.isSilent || !this.isFront) return
    this.audioRoute = holdAudioRoute(this.options.isCallLike)
    if (this.isLoud) this.audioRoute.setLoud(true)
  }
  private releaseAudio(): void {
    this.audioRoute?.release()
    this.audioRoute = undefined
  }
  private setLoud(isLoud: boolean): void {
    this.isLoud = isLoud
    this.audioRoute?.setLoud(isLoud)
  }
  @action private connect(): void {
    if (this.isOpen) return
    this.isOpen = true
    this.isLoud = this.isListening && !this.options.isCallLike
    this.holdAudio()
    this.retry()
  }
  /** Ends the connection when the page closes or the app goes to the background. */
  private disconnect(): void {
    if (!this.isOpen) return
    runInAction(() => (this.isOpen = false))
    this.endTalk()
    clearTimeout(this.timer)
    if (this.options.sendsMessages) {
      this.viewer.sendMessage(DataChannelCommand.OFF_LINE, this.viewing)
      if (this.videoState === NEW || this.videoState === CONNECTING)
        StatisticsUtil.onSubmitStatisticsEvent(
          EVENT_ID.ORVANE_CAMERA,
          EVENT_KEY.WEBRTC,
          EVENT_VALUE.WEBRTC.CANCEL_BY_USER,
        )
    }
    this.viewer.stopViewer(this.viewing)
    this.releaseAudio()
  }
  /** Connects, also for the first time. */
  @action retry(): void {
    clearTimeout(this.timer)
    Object.assign(this, { videoState: NEW, code: undefined, remoteStream: undefined, isTalking: false, bps: 0, fps: 0 })
    this.timer = setTimeout(() => {
      if (!this._checkDeviceEnable()) return
      this.viewer.stopViewer(this.viewing)
      this.onStatus({ videoState: FAILED })
    }, pictureTimeout)
    void this.viewer.startView(false, this._checkDeviceEnable, this.onStatus, this.thing)
    this.viewing = this.viewer.viewer
  }
  private readonly onStatus = (status: ViewerStatus): void => {
    const { message: _, ...news } = status
    const { videoState, remoteStream } = news
    runInAction(() => Object.assign(this, news))
    if (remoteStream) this.viewer.setRemoteAudioTracksEnabled(this.isAudible, this.viewing)
    if (!videoState || videoState === NEW || videoState === CONNECTING) return
    clearTimeout(this.timer)
    if (videoState === CONNECTED) void this.restoreSound()
    else this.endTalk()
  }
  /** Turns the sound on again, as a new connection starts without it. */
  private async restoreSound(): Promise<void> {
    const { viewing } = this
    await whenOpen(viewing.dataChannel)
    if (viewing !== this.viewing || !viewing.hasNew) return
    if (this.isAudible) this.turnSound()
  }
  /** Returns what loads photos. */
  async getFetch(): Promise<WebrtcFetch | undefined> {
    await whenOpen(this.viewing.dataChannel)
    return this.viewing.webrtcFetch
  }
  /** Tells the camera that something is on or off now. */
  private sendState(on: string, off: string, isOn: boolean): void {
    if (this.options.sendsMessages) this.viewer.sendMessage(isOn ? on : off, this.viewing)
  }

  toggleListen = (): void => {
    if (!this.isEnabled) return
    runInAction(() => (this.isListening = !this.isListening))
    if (!this.options.isCallLike || phone.isIOS) this.setLoud(this.isListening)
    this.turnSound()
  }
  toggleTalk = async (): Promise<void> => {
    if (!this.isEnabled || this.turnMicrophone(!this.isTalking)) return
    // this connection has no microphone: once that is allowed and free, a new one has it, and the user presses again
    if (await isMicrophoneAllowed()) toast('CAMERA_NO_MICROPHONE') // another app uses it
    else if (!(await mayTalk())) return toast('no_permission')
    if (this.isOpen) this.retry()
  }
  private endTalk(): void {
    if (this.isTalking) this.turnMicrophone(false)
  }
  /** Turns the phone's microphone on or off. False if the connection has none. */
  private turnMicrophone(isOn: boolean): boolean {
    if (!this.viewer.setLocalAudioTracksEnabled(isOn, this.viewing) && isOn) return false
    runInAction(() => (this.isTalking = isOn))
    this.setLoud(this.options.isCallLike ? isOn : this.isListening)
    this.sendState(DataChannelCommand.TRACK_ON_REQ, DataChannelCommand.TRACK_OFF_REQ, isOn)
    return true
  }
}
