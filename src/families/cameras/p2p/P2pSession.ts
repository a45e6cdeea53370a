import { action, observable, reaction, runInAction } from 'mobx'
import { AppState, type AppStateStatus } from 'react-native'
import {
  linked,
  type LinkStatus,
  SYConnectManager,
  wrongPassword,
} from '../../../connectivity/cameras/SYConnectManager'
import { nameFailure } from '../../../core/errors/nameFailure'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { CustomCameraModule, type P2pLink, type VideoStatus } from '../../../native/cameras'
import { onNativeEvent } from '../../../native/events'
import { cameraRead } from '../shared/cameraCalls'
import { beginPlay } from './beginPlay'

const tag = 'P2pSession '
/** The camera has as many viewers as it can serve. */
const crowded = 5

/** Cameras say twice that they refuse a password: the second word comes within this time. */
const echo = 500
/** How long each of these may take, in ms. */
const patience = {
  /** From the first try until the picture moves. */
  connect: 20_000,
  replay: 5000,
  reconnect: 10_000,
  /** The link has changed, and no picture has come since. */
  lost: 10_000,
  /** The camera says itself that it has no picture. */
  noFrame: 3000,
}
type Wait = keyof typeof patience

/** What turns the sound on and off, in each direction. */
const sounds = {
  isTalking: ['startTalk', 'stopTalk'],
  isListening: ['startListen', 'stopListen'],
} as const

/** The camera as it is at each moment. */
export interface CameraSource {
  readonly link: P2pLink | undefined
  readonly isOnline: boolean
  /** 1 is high definition. */
  readonly sharpness: number
  /** Asks the cloud how to reach it now. */
  readAnew?(): Promise<unknown>
}
interface Options {
  /** Asks the camera once it is linked whether it can turn. */
  asksForMotor?: boolean
  /** It refuses one more viewer. */
  onCrowded?(): void
}

/**
 * A camera's live picture: brings it up, and keeps it up. The page draws `link` in a `CameraView` while `isShown`, and says
 * when it comes to the front (`focus`) and goes (`blur`).
 */
export class P2pSession {
  /** The module's photos, clips and turns name no camera: only one plays at a time. */
  private static current?: P2pSession

  @observable accessor phase: 'waiting' | 'playing' | 'prompt' = 'waiting'
  /** Why there is no picture. */
  @observable accessor prompt: TextKey | undefined
  @observable accessor isShown = false
  @observable accessor isListening = false
  @observable accessor isTalking = false
  @observable accessor canTurn = false
  /** Bytes in each second. */
  @observable accessor bps = 0
  /** Ends a recording: the picture goes. */
  onInterrupted?: () => void

  private isFocused = false
  /** The app is in the background. */
  private isAway = false
  /** Waits for the picture. */
  private next?: () => void
  /** The link is up, and nothing has been heard against it. */
  private isLinked = false
  /** Something has: the wait for the next picture runs. */
  private isDoubted = false
  /** It was asked whether it can turn, in this visit. */
  private isMotorAsked = false
  /** Its password was refused, and is read anew. */
  private isRenewing = false
  /** The camera was asked to get ready. */
  private isPreparing = false
  /** The camera sends its picture, moving or not. */
  private isSending = false
  private readonly waits = new Map<Wait, ReturnType<typeof setTimeout>>()
  private stops: (() => void)[] = []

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

  // What the page says

  @action focus(): void {
    if (this.isFocused) return
    P2pSession.current?.blur()
    P2pSession.current = this
    this.isFocused = true
    this.isAway = false
    const status = AppEventEmitter.addListener(AppEventEmitter.EVENT.IOT_CAMERA_CONNECT_STATUS_CHANGE, this.hearLink)
    const state = AppState.addEventListener('change', this.hearApp)
    const isReachable = () => netWorkStore.network.isNetConnected && this.getCamera().isOnline
    this.stops = [
      () => status.remove(),
      () => state.remove(),
      onNativeEvent('onVideoStatusChanged', this.hearVideo),
      reaction(isReachable, (isBack) => {
        if (isBack && this.isHeldUp) this.retry()
        // the picture may go on all the same
        if (!isBack && this.isPlaying && !this.waits.has('lost')) this.wait('lost', () => this.reconnect())
      }),
    ]
    if (this.connect()) this.wait('connect', this.checkLink)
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
    for (const stop of this.stops.splice(0)) stop()
    this.show('waiting')
  }
  dispose(): void {
    this.blur()
  }
  retry(): void {
    this.stopWaiting()
    this.reconnect()
  }
  /** Another definition is chosen: the picture comes anew, unless something keeps it away. */
  changeDefinition(): void {
    if (!this.isFocused || this.phase === 'prompt') return
    if (this.isLinked) this.replay()
    else this.retry()
  }
  private replay(): void {
    const { link, sharpness } = this.getCamera()
    if (!link || !this.isFocused) return
    this.show('waiting')
    const isStartListen = this.isListening
    this.play(() => CustomCameraModule.rePlay({ ...link, sharpness: sharpness ? '1' : '0', isStartListen }))
    this.wait('replay', () => this.fail('CUSTOM_CAMERA_CONNECT_OVERTIME'))
  }

  /** Rejects when the camera or the phone refuses. */
  talk = (isOn: boolean): Promise<void> => this.turnSound('isTalking', isOn)
  listen = (isOn: boolean): Promise<void> => this.turnSound('isListening', isOn)
  private readonly turns = { isTalking: 0, isListening: 0 }
  private async turnSound(sound: keyof typeof sounds, isOn: boolean): Promise<void> {
    const { did } = this
    const [start, stop] = sounds[sound]
    const turn = ++this.turns[sound]
    runInAction(() => (this[sound] = isOn))
    if (!isOn) return void (await cameraRead(() => CustomCameraModule[stop](did)))
    try {
      await cameraRead(() => CustomCameraModule[start](did))
    } catch (error) {
      if (turn === this.turns[sound]) runInAction(() => (this[sound] = false))
      throw error
    } finally {
      // ended before it had begun: the microphone mustn't stay open
      if (!this[sound]) this.call(stop, () => CustomCameraModule[stop](did))
    }
  }
  /** The phone's question for a permission may have taken the app, and the picture, away for a moment. */
  whenPlaying(work: () => void): void {
    if (this.isPlaying) work()
    else if (this.isFocused && this.phase === 'waiting') this.next = work
  }

  // Waits

  private wait(name: Wait, work: () => void): void {
    this.stopWaiting(name)
    const timer = setTimeout(() => {
      this.waits.delete(name)
      work()
    }, patience[name])
    this.waits.set(name, timer)
  }
  private stopWaiting(...names: Wait[]): void {
    for (const name of names.length ? names : this.waits.keys()) {
      clearTimeout(this.waits.get(name))
      this.waits.delete(name)
    }
  }

  // Steps

  @action private show(phase: P2pSession['phase'], prompt?: TextKey): void {
    this.phase = phase
    this.prompt = prompt
  }
  /** The outcome comes as an event; a refusal shows when the wait for it is over. */
  private call(name: string, work: () => unknown): void {
    void (async () => work())().catch((error) => LogUtil.info(tag, name, ' ', nameFailure(error)))
  }
  private fail(prompt: TextKey): void {
    this.stopWaiting()
    this.endPlay()
    this.show('prompt', this.findObstacle() ?? prompt)
  }
  /** What keeps every picture away, whatever has failed. */
  private findObstacle(): TextKey | undefined {
    if (!netWorkStore.network.isNetConnected) return 'CUSTOM_CAMERA_NETWORK_OFFLINE'
    return this.getCamera().isOnline ? undefined : 'CUSTOM_CAMERA_DEVICE_OFFLINE'
  }
  /** What keeps the picture away may go by itself. */
  private get isHeldUp(): boolean {
    return this.prompt === 'CUSTOM_CAMERA_NETWORK_OFFLINE' || this.prompt === 'CUSTOM_CAMERA_DEVICE_OFFLINE'
  }
  private endPlay(): void {
    const { did } = this
    this.onInterrupted?.()
    if (this.isTalking) this.call('stopTalk', () => this.talk(false))
    if (this.isListening) this.call('stopListen', () => this.listen(false))
    this.isPreparing = false
    this.isSending = false
    this.isDoubted = false
    this.next = undefined
    if (did) this.call('stopPlay', () => CustomCameraModule.stopPlay(did))
  }

  /** False when it isn't worth a try. */
  private connect(): boolean {
    const { link, sharpness } = this.getCamera()
    if (!link || this.findObstacle()) {
      this.fail('CUSTOM_CAMERA_CHECK_DEVICE_STATUS')
      return false
    }
    this.show('waiting')
    this.call('connect', () => SYConnectManager.connect({ ...link, sharpness: sharpness ? '1' : '0' }))
    return true
  }
  private reconnect(): void {
    const { did } = this
    this.isLinked = false
    this.isSending = false
    this.isDoubted = false
    if (did) this.call('removeAllDevice', () => CustomCameraModule.removeAllDevice(did))
    if (this.connect()) this.wait('reconnect', () => this.fail('CUSTOM_CAMERA_CHECK_DEVICE_STATUS'))
  }
  private readonly checkLink = (): void => {
    if (this.isPlaying) return
    if (!netWorkStore.network.isNetConnected) this.fail('CUSTOM_CAMERA_NETWORK_OFFLINE')
    else if (this.isLinked) this.replay()
    else this.reconnect()
  }
  private prepare(): void {
    const { link } = this
    this.isPreparing = true
    if (link) this.call('preparePlay', () => CustomCameraModule.preparePlay(link))
  }
  private start(): void {
    const { did } = this
    this.play(() => CustomCameraModule.startPlay(did))
  }
  private play(work: () => Promise<unknown>): void {
    const { did } = this
    void beginPlay(did, work, () => {
      const { current } = P2pSession
      return current?.did === did && !current.isAway && current.phase !== 'prompt'
    })
  }

  // What comes back

  private readonly hearLink = ({ host_did, host_status }: LinkStatus): void => {
    if (host_did !== this.did) return
    if (this.isPlaying) return this.doubt()
    const isUp = Number(host_status) === linked
    if (!isUp) this.isLinked = false // phones cut it while the app is away: whoever comes back needs a new one
    if (this.isAway) return
    if (isUp) this.takeLink()
    else if (Number(host_status) === wrongPassword && this.phase === 'waiting') void this.renewPassword()
    else if (Number(host_status) === crowded && this.phase === 'waiting') {
      this.fail('CUSTOM_CAMERA_CHECK_DEVICE_STATUS')
      this.options.onCrowded?.()
    }
  }
  /** Another phone may have given the camera a new one. */
  private async renewPassword(): Promise<void> {
    if (this.isRenewing) return
    this.isRenewing = true
    const { link, readAnew } = this.getCamera()
    const reading = readAnew?.().catch((error) => LogUtil.info(tag, 'readAnew ', nameFailure(error)))
    await Promise.all([reading, CommonUtils.sleep(echo)])
    this.isRenewing = false
    if (!this.isFocused || this.isAway || this.phase !== 'waiting') return
    if (this.link && this.link.passwd !== link?.passwd) this.retry()
    else this.fail('CAMERA_REFUSES_PASSWORD')
  }
  private takeLink(): void {
    this.isLinked = true
    if (this.phase === 'prompt') {
      this.show('waiting') // late, but there
      this.wait('connect', this.checkLink)
    }
    this.prepare()
    this.askForMotor()
  }
  private askForMotor(): void {
    if (!this.options.asksForMotor) return
    this.isMotorAsked = true
    const ask = () => SYConnectManager.checkAppVersion(this.did)
    this.call('checkAppVersion', async () => {
      const canTurn = await ask().catch(ask) // unanswered, nobody could turn the camera in this visit
      if (canTurn !== undefined) runInAction(() => (this.canTurn = canTurn))
    })
  }
  /** The link has changed under a running picture. It may go on all the same. */
  private doubt(): void {
    if (this.isDoubted) return
    this.isDoubted = true
    this.isLinked = false
    this.onInterrupted?.()
    this.wait('lost', () => this.reconnect())
  }

  private readonly hearVideo = (event: VideoStatus): void => {
    if (event.did !== this.did || this.isAway) return
    if (event.cmd === 'preparePlaySuccess') {
      if (!this.isPreparing) return // the page before has asked: this one's link isn't up yet
      this.isPreparing = false
      if (this.isShown) this.start()
      else runInAction(() => (this.isShown = true)) // once it stands there the view says so
    } else if (event.cmd === 'viewPrepareSuccess') this.start()
    else if (event.cmd === 'startSuccess' && this.phase !== 'prompt') {
      if (this.isShown) this.begin()
      else runInAction(() => (this.isShown = true)) // begun by the page before: it begins anew in this one's view
    } else if (event.cmd === 'onVideoInfo') this.takeInfo(event)
  }
  private begin(): void {
    this.isSending = true
    this.stopWaiting('connect', 'replay', 'reconnect')
    this.show('playing')
    if (!this.isMotorAsked) this.askForMotor() // a page right before has brought the link up
    if (this.isListening) this.call('startListen', () => this.listen(true))
    if (this.isTalking) this.call('startTalk', () => this.talk(true))
    const { next } = this
    this.next = undefined
    next?.()
  }
  private takeInfo({ fps = 0, bps = 0 }: { fps?: number; bps?: number }): void {
    if (!this.isSending) return // of a picture that has been ended
    runInAction(() => (this.bps = bps))
    const isStill = fps === 0 && bps === 0
    if (isStill && this.getCamera().isOnline) {
      if (this.isPlaying && !this.waits.has('noFrame')) this.wait('noFrame', () => this.replay())
      return
    }
    this.stopWaiting('noFrame', 'lost')
    this.isDoubted = false
    if (isStill) return
    this.isLinked = true
    if (!this.isPlaying) this.begin()
  }

  private readonly hearApp = (state: AppStateStatus): void => {
    if (state === 'background') {
      this.isAway = true
      this.stopWaiting()
      this.endPlay()
      this.show('waiting')
      return
    }
    if (state !== 'active') return
    this.isAway = false
    if (!this.isPlaying && !this.isHeldUp) {
      if (this.isLinked) this.prepare()
      else if (!this.connect()) return
      this.show('waiting')
      this.wait('connect', this.checkLink)
    }
  }
}
