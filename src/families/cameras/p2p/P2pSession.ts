import { action, observable, reaction, runInAction } from 'mobx'
import {
  linkedStatus,
  type LinkStatus,
  SYConnectManager,
  wrongPasswordStatus,
} from '../../../connectivity/cameras/SYConnectManager'
import { nameFailure } from '../../../core/errors/nameFailure'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { CustomCameraModule, type P2pLink, type VideoStatus } from '../../../native/cameras'
import { onNativeEvent } from '../../../native/events'
import { Queues } from '../../../native/Queues'
import { cameraRead } from '../shared/cameraCalls'

const tag = 'P2pSession '
/** Status of a camera that has as many viewers as it can serve. */
const tooManyViewers = 5

/** How long the session waits for each of these, in ms. */
const timeouts = {
  /** From the first try until there is a moving picture. */
  connect: 20_000,
  replay: 5000,
  reconnect: 10_000,
  /** For the camera's record, before it connects with a password that may be new. */
  record: 5000,
  /** From a change of the link until the next frame. */
  lost: 10_000,
  /** While the camera reports no frames. */
  noFrame: 3000,
}
/** What the session waits for. */
type Wait = keyof typeof timeouts

/** Starts and stops of pictures, one after the other, as the phone has only one player. */
const playerQueue = new Queues()
/** A camera that doesn't answer holds up the next one for this long. */
const maxStartTime = 3000

/** The module's functions that start and stop the sound in each direction. */
const sounds = {
  isTalking: ['startTalk', 'stopTalk'],
  isListening: ['startListen', 'stopListen'],
} as const

/** The data of a camera that a session needs. Read anew each time, as it may change. */
export interface CameraSource {
  readonly link: P2pLink | undefined
  readonly isOnline: boolean
  /** 1 is high definition. */
  readonly sharpness: number
  /** Reads the camera's record from the cloud. */
  readAnew?(): Promise<unknown>
}
interface Options {
  /** Asks the camera once it is linked whether it can turn. */
  asksForMotor?: boolean
  /** The camera accepts no more viewers. */
  onCrowded?(): void
}

/**
 * Starts a camera's live picture and keeps it running. The page draws `link` in a `CameraView` while `isShown`, and
 * calls `focus` when the user sees it and `blur` when it is covered.
 */
export class P2pSession {
  /** The only session that may play: the module's photos, clips and turns go to the camera that plays. */
  private static current?: P2pSession

  @observable accessor phase: 'waiting' | 'playing' | 'prompt' = 'waiting'
  /** Why there is no picture. */
  @observable accessor prompt: TextKey | undefined
  @observable accessor isShown = false
  @observable accessor isListening = false
  @observable accessor isTalking = false
  @observable accessor canTurn = false
  /** Bytes per second. */
  @observable accessor bps = 0
  /** Called when the picture stops, so that a recording can end. */
  onInterrupted?: () => void

  private isFocused = false
  /** The link is up. */
  private isLinked = false
  /** The link changed while the picture played: reconnects unless a frame comes in time. */
  private hasLinkChanged = false
  /** The camera was asked whether it can turn, since the page was opened. */
  private isMotorAsked = false
  /** `preparePlay` was sent and not answered yet. */
  private isPreparing = false
  /** The camera has started to send its picture, even if no frames come. */
  private isSending = false
  private readonly waits = new Map<Wait, ReturnType<typeof setTimeout>>()
  /** Functions that end the session's subscriptions to events. */
  private unsubscribers: (() => void)[] = []

  constructor(
    private readonly getCamera: () => CameraSource,
    private readonly options: Options = {},
  ) {}

  get isPlaying(): boolean {
    return this.phase === 'playing'
  }
  get link(): P2pLink | undefined {
    return this.getCamera().link
  }
  private get did(): string {
    return this.link?.did ?? ''
  }

  // Called by the page

  @action focus(): void {
    if (this.isFocused) return
    P2pSession.current?.blur()
    P2pSession.current = this
    this.isFocused = true
    const status = AppEventEmitter.addListener(
      AppEventEmitter.EVENT.IOT_CAMERA_CONNECT_STATUS_CHANGE,
      this.onLinkStatus,
    )
    const isReachable = () => netWorkStore.network.isNetConnected && this.getCamera().isOnline
    this.unsubscribers = [
      () => status.remove(),
      onNativeEvent('onVideoStatusChanged', this.onVideoStatus),
      reaction(isReachable, (isBack) => {
        if (isBack && this.mayComeBack) this.retry()
        // the picture may go on all the same
        if (!isBack && this.isPlaying && !this.waits.has('lost')) this.wait('lost', () => this.reconnect())
      }),
    ]
    if (this.connect()) this.wait('connect', this.onConnectTimeout)
  }
  @action blur(): void {
    if (!this.isFocused) return
    if (P2pSession.current === this) P2pSession.current = undefined
    this.endPlay()
    this.isFocused = false
    this.isShown = false
    this.isLinked = false
    this.isMotorAsked = false
    this.stopWaiting()
    for (const unsubscribe of this.unsubscribers.splice(0)) unsubscribe()
    this.showPhase('waiting')
  }
  retry(): void {
    this.stopWaiting()
    if (this.prompt === 'CAMERA_REFUSES_PASSWORD') void this.renewPassword()
    else this.reconnect()
  }
  /** Reads the camera's record before it connects, as another phone may have changed the password. */
  private async renewPassword(): Promise<void> {
    this.showPhase('waiting')
    await attempt(`${tag}record`, () => this.getCamera().readAnew?.(), timeouts.record)
    if (this.isFocused && this.phase === 'waiting') this.reconnect()
  }
  /** The user has chosen another definition: starts the picture again. */
  changeDefinition(): void {
    if (!this.isFocused || this.phase === 'prompt') return
    if (this.isLinked) this.replay()
    else this.retry()
  }
  /** Starts the picture again over the current link. */
  private replay(): void {
    const { link, sharpness } = this.getCamera()
    if (!link || !this.isFocused) return
    this.onInterrupted?.()
    this.showPhase('waiting')
    const isStartListen = this.isListening
    this.runInOrder('rePlay', () =>
      CustomCameraModule.rePlay({ ...link, sharpness: sharpness ? '1' : '0', isStartListen }),
    )
    this.wait('replay', () => this.fail('CUSTOM_CAMERA_CONNECT_OVERTIME'))
  }

  /** Turns the microphone on or off. Rejects when the camera or the phone refuses. */
  talk = (isOn: boolean): Promise<void> => this.turnSound('isTalking', isOn)
  /** Turns the camera's sound on or off. Rejects as `talk` does. */
  listen = (isOn: boolean): Promise<void> => this.turnSound('isListening', isOn)
  /** How many commands each sound got. Only a failure of the last one counts. */
  private readonly commandCounts = { isTalking: 0, isListening: 0 }
  private async turnSound(sound: keyof typeof sounds, isOn: boolean): Promise<void> {
    const { did } = this
    const [start, stop] = sounds[sound]
    const command = ++this.commandCounts[sound]
    runInAction(() => (this[sound] = isOn))
    if (!isOn) return void (await cameraRead(() => CustomCameraModule[stop](did)))
    try {
      await cameraRead(() => CustomCameraModule[start](did))
    } catch (error) {
      if (command === this.commandCounts[sound]) runInAction(() => (this[sound] = false))
      throw error
    } finally {
      // ended before it had begun: the microphone mustn't stay open
      if (!this[sound]) this.runWithoutWaiting(stop, () => CustomCameraModule[stop](did))
    }
  }
  // Waits

  /** Calls `work` when the timeout is over, unless `stopWaiting` is called first. */
  private wait(name: Wait, work: () => void): void {
    this.stopWaiting(name)
    const timer = setTimeout(() => {
      this.waits.delete(name)
      work()
    }, timeouts[name])
    this.waits.set(name, timer)
  }
  /** Stops these waits, or all. */
  private stopWaiting(...names: Wait[]): void {
    for (const name of names.length ? names : this.waits.keys()) {
      clearTimeout(this.waits.get(name))
      this.waits.delete(name)
    }
  }

  // Steps

  @action private showPhase(phase: P2pSession['phase'], prompt?: TextKey): void {
    this.phase = phase
    this.prompt = prompt
  }
  /** Calls the phone's module without waiting: the outcome comes as an event. If none comes, a timeout follows. */
  private runWithoutWaiting(name: string, work: () => unknown): void {
    void (async () => work())().catch((error) => LogUtil.info(tag, name, ' ', nameFailure(error)))
  }
  /** Ends the picture and shows why. */
  private fail(prompt: TextKey): void {
    this.stopWaiting()
    this.endPlay()
    this.showPhase('prompt', this.findObstacle() ?? prompt)
  }
  /** Says that the phone or the camera is offline. This is shown rather than what has failed as a result. */
  private findObstacle(): TextKey | undefined {
    if (!netWorkStore.network.isNetConnected) return 'CUSTOM_CAMERA_NETWORK_OFFLINE'
    return this.getCamera().isOnline ? undefined : 'CUSTOM_CAMERA_DEVICE_OFFLINE'
  }
  /** There is no picture because the phone or the camera was offline. It starts again when both are back. */
  private get mayComeBack(): boolean {
    return this.prompt === 'CUSTOM_CAMERA_NETWORK_OFFLINE' || this.prompt === 'CUSTOM_CAMERA_DEVICE_OFFLINE'
  }
  /** Ends picture, sound and recording. */
  private endPlay(): void {
    const { did } = this
    this.onInterrupted?.()
    if (this.isTalking) this.runWithoutWaiting('stopTalk', () => this.talk(false))
    if (this.isListening) this.runWithoutWaiting('stopListen', () => this.listen(false))
    this.isPreparing = false
    this.isSending = false
    this.hasLinkChanged = false
    if (did) this.runInOrder('stopPlay', () => CustomCameraModule.stopPlay(did))
  }

  /** Starts to connect. Returns false, and shows why, if the phone or the camera is offline. */
  private connect(): boolean {
    const { link, sharpness } = this.getCamera()
    if (!link || this.findObstacle()) {
      this.fail('CUSTOM_CAMERA_CHECK_DEVICE_STATUS')
      return false
    }
    this.showPhase('waiting')
    this.runWithoutWaiting('connect', () => SYConnectManager.connect({ ...link, sharpness: sharpness ? '1' : '0' }))
    return true
  }
  /** Ends the link and connects again. */
  private reconnect(): void {
    const { did } = this
    this.onInterrupted?.()
    this.isLinked = false
    this.isSending = false
    this.hasLinkChanged = false
    if (did) this.runWithoutWaiting('removeAllDevice', () => CustomCameraModule.removeAllDevice(did))
    if (this.connect()) this.wait('reconnect', () => this.fail('CUSTOM_CAMERA_CHECK_DEVICE_STATUS'))
  }
  private readonly onConnectTimeout = (): void => {
    if (this.isPlaying) return
    if (!netWorkStore.network.isNetConnected) this.fail('CUSTOM_CAMERA_NETWORK_OFFLINE')
    else if (this.isLinked) this.replay()
    else this.reconnect()
  }
  /** Asks the phone's module to prepare the picture. `onVideoStatus` gets its answer. */
  private prepare(): void {
    const { link } = this
    this.isPreparing = true
    if (link) this.runWithoutWaiting('preparePlay', () => CustomCameraModule.preparePlay(link))
  }
  /** Starts the picture in the page's view. */
  private start(): void {
    const { did } = this
    this.runInOrder('startPlay', () => CustomCameraModule.startPlay(did))
  }
  /** Starts or stops a picture, in the order of the calls. */
  private runInOrder(name: string, work: () => Promise<unknown>): void {
    this.runWithoutWaiting(name, () => playerQueue.run('play', () => cameraRead(work, maxStartTime)))
  }

  // Events

  private readonly onLinkStatus = ({ host_did, host_status }: LinkStatus): void => {
    if (host_did !== this.did) return
    if (this.isPlaying) return this.onLinkChange()
    const isUp = Number(host_status) === linkedStatus
    if (!isUp) this.isLinked = false
    if (isUp) this.onLinkUp()
    else if (Number(host_status) === wrongPasswordStatus && this.phase === 'waiting')
      this.fail('CAMERA_REFUSES_PASSWORD')
    else if (Number(host_status) === tooManyViewers && this.phase === 'waiting') {
      this.fail('CUSTOM_CAMERA_CHECK_DEVICE_STATUS')
      this.options.onCrowded?.()
    }
  }
  private onLinkUp(): void {
    this.isLinked = true
    if (this.phase === 'prompt') {
      this.showPhase('waiting') // the link is up after the timeout
      this.wait('connect', this.onConnectTimeout)
    }
    this.prepare()
    this.askForMotor()
  }
  /** Asks the camera whether it can turn. Only a "no" takes the keys away: without an answer the user can try them. */
  private askForMotor(): void {
    if (!this.options.asksForMotor) return
    this.isMotorAsked = true
    this.runWithoutWaiting('checkAppVersion', async () => {
      const canTurn = await cameraRead(() => SYConnectManager.checkAppVersion(this.did)).catch(() => true)
      if (canTurn !== undefined) runInAction(() => (this.canTurn = canTurn))
    })
  }
  /** Connects again only if no frame comes in time: the picture may go on although the link has changed. */
  private onLinkChange(): void {
    if (this.hasLinkChanged) return
    this.hasLinkChanged = true
    this.isLinked = false
    this.onInterrupted?.()
    this.wait('lost', () => this.reconnect())
  }

  private readonly onVideoStatus = (event: VideoStatus): void => {
    if (event.did !== this.did) return
    if (event.cmd === 'preparePlaySuccess') {
      if (!this.isPreparing) return // the previous page has asked for this; this page's link isn't up yet
      this.isPreparing = false
      if (this.isShown) this.start()
      else runInAction(() => (this.isShown = true)) // once it is drawn, the view reports `viewPrepareSuccess`
    } else if (event.cmd === 'viewPrepareSuccess') this.start()
    else if (event.cmd === 'startSuccess' && this.phase !== 'prompt') {
      if (this.isShown) this.onPicture()
      else runInAction(() => (this.isShown = true)) // started by the previous page: starts again in this page's view
    } else if (event.cmd === 'onVideoInfo') this.onVideoInfo(event)
  }
  /** Shows the picture, which has arrived. */
  private onPicture(): void {
    this.isSending = true
    this.stopWaiting('connect', 'replay', 'reconnect')
    this.showPhase('playing')
    if (!this.isMotorAsked) this.askForMotor() // the link is up since the previous page, so `onLinkUp` wasn't called
    if (this.isListening) this.runWithoutWaiting('startListen', () => this.listen(true))
    if (this.isTalking) this.runWithoutWaiting('startTalk', () => this.talk(true))
  }
  /** Handles the camera's reports on frames and bytes per second. If there are none, the picture starts again. */
  private onVideoInfo({ fps = 0, bps = 0 }: { fps?: number; bps?: number }): void {
    if (!this.isSending) return // a late report of a picture that has ended
    runInAction(() => (this.bps = bps))
    const isStill = fps === 0 && bps === 0
    if (isStill && this.getCamera().isOnline) {
      if (this.isPlaying && !this.waits.has('noFrame')) this.wait('noFrame', () => this.replay())
      return
    }
    this.stopWaiting('noFrame', 'lost')
    this.hasLinkChanged = false
    if (isStill) return
    this.isLinked = true
    if (!this.isPlaying) this.onPicture()
  }
}
