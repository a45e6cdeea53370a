import { action, observable } from 'mobx'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { phone } from '../../../native/phone'
import type { MeariCommand, MeariMessage, ViewHandle } from '../../../native/views'
import { toast } from '../../../ui/toasts/ToastUtil'
import { CameraPermissionUtil, type CameraUse } from '../shared/CameraPermissionUtil'
import { type Direction } from '../shared/directions'
import { keepClip } from '../shared/phoneClips'
import type { StagePhase } from '../shared/VideoStage'

const sides: Record<Direction, string> = { 1: 'up', 2: 'left', 3: 'right', 4: 'down' }
const second = 1000
/** A picture that hasn't come by then won't. */
const longestWait = 20_000
/** For the answer to a press. */
const patience = 10_000
type Tool = 'record' | 'talk' | 'photo'

const prompts: { [M in MeariMessage]?: TextKey } = {
  deviceOffline: 'CUSTOM_CAMERA_DEVICE_OFFLINE',
  playFailedBecauseNetError: 'CUSTOM_CAMERA_CHECK_DEVICE_STATUS',
  playTimeOut: 'CUSTOM_CAMERA_CONNECT_OVERTIME',
  keepFlowFailed: 'CUSTOM_CAMERA_CONNECT_OVERTIME',
  connect_vtm_timeout: 'CUSTOM_CAMERA_CONNECT_OVERTIME',
}

/** The picture of a partner's camera: what its kit is asked, and what it says. */
export class PartnerPlayer {
  /** Those whose press hasn't been answered. */
  readonly busy = observable.set<Tool>()
  @observable accessor phase: StagePhase = 'resting'
  @observable accessor prompt: TextKey | undefined
  @observable accessor isRecording = false
  /** Of the running recording. */
  @observable accessor seconds = 0
  @observable accessor isTalking = false
  @observable accessor hasSound = false
  /** 1 high, 0 balanced; what the user wants. */
  @observable accessor sharpness = 0
  /** In KB each second. */
  @observable accessor rate = 0
  /** What the camera has last accepted. */
  private level = 0
  view: ViewHandle<MeariCommand> | null = null
  private clock?: ReturnType<typeof setInterval>
  private limit?: ReturnType<typeof setTimeout>
  /** Counts how often the page has been left. */
  private visit = 0
  /** Waits for the picture. */
  private next?: () => void
  private wantsTalk = false
  /** A recording has failed behind the user's back. */
  private hasFailed = false

  /** When the last recording began. */
  private filmedFrom = 0

  /** `answer` gets nothing when the user turns back. With a `deviceid` its clips are found again among its recordings. */
  constructor(
    private readonly askForCode?: (isAgain: boolean, answer: (code?: string) => void) => void,
    private readonly deviceid?: string,
  ) {}

  private readonly waits = new Map<Tool, ReturnType<typeof setTimeout>>()
  /** Sends what a tool is to do: it is busy until the camera has answered. */
  @action private begin(tool: Tool, command: MeariCommand, value?: unknown): void {
    this.free(tool)
    this.busy.add(tool)
    this.waits.set(
      tool,
      setTimeout(() => {
        this.free(tool)
        toast('operat_fail_retry')
      }, patience),
    )
    this.send(command, value)
  }
  @action private free(...tools: Tool[]): void {
    for (const tool of tools) {
      clearTimeout(this.waits.get(tool))
      this.busy.delete(tool)
    }
  }
  private send(command: MeariCommand, value?: unknown): void {
    this.view?.send(command, value)
  }
  @action private show(phase: StagePhase, prompt?: TextKey): void {
    clearTimeout(this.limit)
    this.phase = phase
    this.prompt = prompt
    if (phase === 'prompt') this.next = undefined
    if (phase === 'waiting')
      this.limit = setTimeout(() => this.show('prompt', 'CUSTOM_CAMERA_CONNECT_OVERTIME'), longestWait)
  }
  /** The code that was asked for; nothing when the user has turned back. */
  private code: string | undefined
  /** The user wants no picture: it doesn't come by itself then. */
  isPaused = false
  play = (): void => {
    this.isPaused = false
    if (!netWorkStore.network.isNetConnected) return this.show('prompt', 'CUSTOM_CAMERA_NETWORK_OFFLINE')
    this.show('waiting')
    if (this.code === undefined) this.send('play')
    else this.send('inputVerifyCode', this.code)
  }
  pause(): void {
    this.leave()
    this.isPaused = true
  }
  /** The user has gone. */
  leave(): void {
    this.visit++
    this.next = undefined
    this.rest()
  }
  /** Nothing runs on that nobody sees. */
  rest(): void {
    if (this.isRecording) this.stopRecord()
    if (this.isTalking || this.busy.has('talk')) this.send('setTalking', false)
    if (this.phase !== 'resting') this.send('stop')
    this.endTools()
    this.show('resting')
  }
  @action private endTools(): void {
    clearInterval(this.clock)
    this.free('record', 'talk', 'photo')
    this.wantsTalk = false
    Object.assign(this, { isRecording: false, isTalking: false, hasSound: false })
  }
  /** The user is back. */
  comeBack(): void {
    if (this.hasFailed && phone.isAndroid) toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
    this.hasFailed = false
  }

  private get mayUse(): boolean {
    const isReady = this.phase === 'playing' && netWorkStore.network.isNetConnected
    if (!isReady) toast('operat_fail_retry')
    return isReady
  }
  /** The phone's question may take the app, and the picture, away for a moment: what was wanted waits for it. */
  private async ask(use: CameraUse, work: () => void): Promise<void> {
    const { visit } = this
    if (!(await CameraPermissionUtil.requestPermission(use))) toast('no_permission')
    else if (visit !== this.visit) return
    else if (this.phase === 'playing') work()
    else if (this.phase !== 'prompt') this.next = work
  }
  private stopRecord(): void {
    this.send('stopRecord')
  }
  toggleRecord = async (): Promise<void> => {
    if (!this.mayUse || this.busy.has('record')) return
    if (this.isRecording) return this.begin('record', 'stopRecord')
    await this.ask('videoRecord', () => this.begin('record', 'startRecord'))
  }
  toggleTalk = async (): Promise<void> => {
    // a lost answer leaves the talk as it was
    if (this.busy.has('talk') ? this.wantsTalk : this.isTalking) return this.setTalking(false)
    if (!this.mayUse) return
    await this.ask('talk', () => this.setTalking(true))
  }
  private setTalking(isOn: boolean): void {
    this.wantsTalk = isOn
    this.begin('talk', 'setTalking', isOn)
  }
  takePhoto = async (): Promise<void> => {
    if (!this.mayUse || this.busy.has('photo')) return
    await this.ask('snapshot', () => this.begin('photo', 'getCapture'))
  }
  @action private setSound(hasSound: boolean): void {
    this.hasSound = hasSound
    this.send('setVideoSound', hasSound)
  }
  toggleSound = (): void => {
    if (this.hasSound || this.mayUse) this.setSound(!this.hasSound)
  }
  @action setSharpness(level: number): void {
    this.sharpness = level
  }
  turn = (direction: Direction): void => {
    if (this.mayUse) this.send('controlPTZDirection', sides[direction])
  }

  @action private beginRecord(): void {
    this.free('record')
    this.filmedFrom = now()
    if (this.phase !== 'playing') return this.stopRecord() // it has come too late
    const begin = Date.now()
    this.isRecording = true
    this.seconds = 0
    clearInterval(this.clock)
    this.clock = setInterval(
      action(() => (this.seconds = Math.round((Date.now() - begin) / second))),
      second,
    )
  }
  @action private endRecord(word: TextKey): void {
    clearInterval(this.clock)
    this.free('record')
    this.isRecording = false
    toast(word)
  }

  private async keep(path: string): Promise<void> {
    const isKept = !this.deviceid || !path || (await keepClip(this.deviceid, path, this.filmedFrom))
    this.endRecord(isKept ? 'videoRecordSuccessTips' : 'operat_fail_retry')
  }

  take = action(({ type, data }: { type: MeariMessage; data?: unknown }): void => {
    const prompt = prompts[type]
    if (prompt) {
      this.endTools()
      return this.show('prompt', prompt)
    }
    switch (type) {
      case 'playSuccess': {
        const next = this.phase === 'waiting' ? this.next : undefined // nobody talks or films who has just gone
        this.code = undefined
        this.show('playing')
        this.next = undefined
        return next?.()
      }
      case 'stopSuccess':
        if (this.phase === 'playing') this.show('resting')
        return
      case 'needVerifyCode':
        this.show('resting')
        return this.askForCode?.(this.code !== undefined, (code) => (this.code = code))
      case 'rates':
        this.rate = Number(data) || 0
        return
      case 'startRecordSuccess':
        return this.beginRecord()
      case 'startRecordFail':
        return this.endRecord('SD_CARD_MEMORY_LOW')
      case 'recordSuccess':
        return void this.keep(String(data ?? ''))
      case 'recordFail':
        this.hasFailed = this.phase !== 'playing'
        return this.endRecord('HTTP_REQUEST_SERVER_FAIL_TEXT')
      case 'captureSuccess':
        this.free('photo')
        return toast('snapshotSuccessTips')
      case 'captureFail':
        this.free('photo')
        return toast('operat_fail_retry')
      case 'control_ptz_failed':
        return toast('operat_fail_retry')
      case 'startTalking':
      case 'stopTalking':
        this.isTalking = type === 'startTalking' && this.phase === 'playing' && this.wantsTalk
        if (type === 'startTalking' && !this.isTalking) return this.send('setTalking', false) // it has come too late
        if (this.isTalking === this.wantsTalk) this.free('talk')
        return
      case 'startTalkingFailed':
      case 'notSupportTalk':
        this.isTalking = false
        this.wantsTalk = false
        this.free('talk')
        return toast('HTTP_REQUEST_SERVER_FAIL_TEXT')
      case 'setVideoLevelSuccess':
        this.level = this.sharpness
        return
      case 'setVideoLevelFailed':
        this.sharpness = this.level
        return toast('operat_fail_retry')
    }
  })
}
