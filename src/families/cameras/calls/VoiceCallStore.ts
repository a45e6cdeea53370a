import { action, observable, observableRef, runInAction } from 'mobx'
import { EVENT_ID, EVENT_KEY, EVENT_VALUE } from '../../../connectivity/statistics/events'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { type BackgroundTimer, backgroundTimer } from '../../../native/timers'
import type { Thing } from '../../../things/model/Thing'
import { toast } from '../../../ui/toasts/ToastUtil'
import { type AudioRoute, holdAudioRoute } from '../shared/audioRoute'
import {
  PeerConnectionState,
  type Viewer,
  type ViewerRecord,
  type ViewerStatus,
  WebRTCErrorCode,
} from '../webrtc/Viewer'
import { CallRecordManager, CallRecordType } from './CallRecordManager'

const tag = 'VoiceCallStore '
/** How long a call waits for the connection and then for an answer, also while the app is in the background. */
const timeouts = { connection: 30_000, answer: 60_000 }
const second = 1000
/** The length of a call is saved each time so many seconds have passed, in case the app ends during the call. */
const saveInterval = 10
const tabletType = 223

/** The states of the connection, and one for an answered call. */
export const VoiceCallState = { ...PeerConnectionState, CALL_ANSWERED: 'call_answered' } as const
export type VoiceCallState = (typeof VoiceCallState)[keyof typeof VoiceCallState]

/** Messages between tablet and phone. */
const messages = { answered: 'CallAnswered', refused: 'CallRefused', ended: 'CallEnded' } as const

/** One call to a tablet, from dialling to its entry in the list of calls. */
export class VoiceCallStore {
  @observable accessor voiceCallState: VoiceCallState = VoiceCallState.NEW
  /** Why the call has ended. Absent during the call. */
  @observable accessor failureTips: TextKey | undefined
  @observable accessor connectedOnce = false
  @observable accessor callAnsweredOnce = false
  @observable accessor isMicrophoneOn = true
  @observable accessor isSpeakerOn = false
  /** Seconds since the call was answered. */
  @observable accessor seconds = 0
  @observableRef accessor remoteStream: MediaStream | undefined
  /** Ends a call that isn't connected in time. */
  private cancellationTimer?: BackgroundTimer
  /** Ends a call that isn't answered in time. */
  private endingCallTimer?: BackgroundTimer
  private stopwatch?: ReturnType<typeof setInterval>
  private audioRoute?: AudioRoute
  /** This call's connection. The next call may begin before this page has closed. */
  private viewing: ViewerRecord = {}
  /** The app or the page is covered, so that the microphone is muted. */
  private isAway = false
  private readonly startedAt = now()
  private answeredAt = 0

  constructor(
    private readonly thing: Pick<Thing, 'deviceid' | 'uiid' | 'online'>,
    private readonly viewer: Viewer,
  ) {}

  /** Calls the tablet. */
  start(): void {
    if (!this.checkIfDeviceAvailable()) return
    this.audioRoute = holdAudioRoute()
    void this.viewer.startView(false, () => true, this.onStatus, this.thing)
    this.viewing = this.viewer.viewer
  }
  /** Returns false, and ends the call, if the phone or the tablet is offline. */
  checkIfDeviceAvailable(): boolean {
    const obstacle = !netWorkStore.network.isNetConnected
      ? 'not_internet_current'
      : this.thing.online
        ? undefined
        : 'DEVICE_OFFLINE_TEXT'
    if (obstacle) this.fail(obstacle)
    return !obstacle
  }

  private readonly onStatus = ({ videoState, message, code, remoteStream }: ViewerStatus): void => {
    if (this.failureTips) return
    if (remoteStream) runInAction(() => (this.remoteStream = remoteStream))
    if (code === WebRTCErrorCode.LINE_BUSY) this.end('CALL_BUSY')
    else if (videoState) this.onChangePeerConnectionState(videoState)
    else if (message === messages.answered) this.onCallAnswered()
    else if (message === messages.refused) this.end('CALL_REFUSED')
    else if (message === messages.ended) this.end('CALL_ENDED')
  }
  /** Waits for an answer once the connection is up, and ends the call when the connection is lost. */
  @action onChangePeerConnectionState(state: PeerConnectionState): void {
    LogUtil.info(tag, 'state ', state)
    const { NEW, CONNECTED, FAILED, CLOSED } = PeerConnectionState
    // a short interruption doesn't end the call
    this.voiceCallState = state === CONNECTED && this.callAnsweredOnce ? VoiceCallState.CALL_ANSWERED : state
    if (state === NEW)
      this.cancellationTimer = backgroundTimer.setTimeout(() => this.failToReach(), timeouts.connection)
    else if (state === CONNECTED && !this.connectedOnce) this.waitForAnswer()
    else if (state === FAILED || state === CLOSED) {
      if (this.callAnsweredOnce) this.end('CALL_ENDED')
      else this.failToReach()
    }
  }
  /** Waits for an answer: the tablet rings once the connection is up. */
  private waitForAnswer(): void {
    this.connectedOnce = true
    backgroundTimer.clearTimeout(this.cancellationTimer)
    this.endingCallTimer = backgroundTimer.setTimeout(() => this.end('CALL_UNANSWERED'), timeouts.answer)
    const { VOICE_CALL_CONNECT_SUCCESS_TIMES: success } = EVENT_VALUE.VOICE_CALL
    if (this.thing.uiid === tabletType)
      StatisticsUtil.onSubmitStatisticsEvent(EVENT_ID.VOICE_CALL, EVENT_KEY.VOICE_CALL, success)
  }
  /** Turns the microphone on, which is off while the tablet rings, and starts to count the seconds. */
  @action onCallAnswered(): void {
    if (this.callAnsweredOnce) return
    this.voiceCallState = VoiceCallState.CALL_ANSWERED
    this.callAnsweredOnce = true
    backgroundTimer.clearTimeout(this.endingCallTimer)
    this.updateMicrophone()
    this.answeredAt = Date.now()
    this.stopwatch = setInterval(() => {
      this.updateSeconds()
      if (this.seconds % saveInterval === 0) this.saveToCallList(CallRecordType.OUTGOING)
    }, second)
    this.saveToCallList(CallRecordType.OUTGOING)
  }
  private readonly updateSeconds = action(() => {
    this.seconds = Math.floor((Date.now() - this.answeredAt) / second)
  })

  @action toggleMicrophone = (): void => {
    this.isMicrophoneOn = !this.isMicrophoneOn
    this.updateMicrophone()
  }
  @action toggleSpeaker = (): void => {
    this.isSpeakerOn = !this.isSpeakerOn
    this.audioRoute?.setLoud(this.isSpeakerOn)
  }
  /** Mutes the microphone while the app or the page is covered. */
  setAway(isAway: boolean): void {
    this.isAway = isAway
    this.updateMicrophone()
  }
  /** Turns the microphone on or off, as the user has chosen. Off while the page is covered. */
  @action private updateMicrophone(): void {
    if (!this.callAnsweredOnce) return
    const isOpen = this.isMicrophoneOn && !this.isAway
    if (this.viewer.setLocalAudioTracksEnabled(isOpen, this.viewing) || !isOpen) return
    this.isMicrophoneOn = false // another app uses it
    toast('CAMERA_NO_MICROPHONE')
  }

  hangUp = (): void => this.end('CALL_ENDED')
  /** Ends a call without a connection, and says if the phone or the tablet is offline. */
  private failToReach(): void {
    if (this.checkIfDeviceAvailable()) this.fail('CALL_UNREACHED')
  }
  /** Ends a call that has never reached the tablet. */
  private fail(reason: TextKey): void {
    this.finish(reason, CallRecordType.OUTGOGING_FAILED)
  }
  /** Ends a call that has reached the tablet, whether it was answered or not. */
  private end(reason: TextKey): void {
    this.finish(reason, this.callAnsweredOnce ? CallRecordType.OUTGOING : CallRecordType.OUTGOING_NOT_CONNECTED)
  }
  /** Disconnects, shows why the call has ended, and adds it to the list of calls. */
  @action private finish(reason: TextKey, recordType: CallRecordType): void {
    if (this.failureTips) return
    if (this.callAnsweredOnce) this.updateSeconds()
    this.failureTips = reason
    if (recordType === CallRecordType.OUTGOGING_FAILED) this.voiceCallState = VoiceCallState.FAILED
    backgroundTimer.clearTimeout(this.cancellationTimer)
    backgroundTimer.clearTimeout(this.endingCallTimer)
    clearInterval(this.stopwatch)
    this.viewer.sendMessage(messages.ended, this.viewing)
    this.viewer.stopViewer(this.viewing)
    this.audioRoute?.release()
    this.saveToCallList(recordType)
  }
  private saveToCallList(recordType: CallRecordType): void {
    void CallRecordManager.getInstance().saveCallRecord({
      recordType,
      callTimestamp: this.startedAt,
      callDuration: this.seconds,
      deviceid: this.thing.deviceid,
    })
  }
}
