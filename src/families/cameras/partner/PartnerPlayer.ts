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

/** What the partner's software kit, which plays the picture, calls the directions. */
const sides: Record<Direction, string> = { 1: 'up', 2: 'left', 3: 'right', 4: 'down' }
/** How long the picture may take. */
const pictureTimeout = 20_000
/** How long the camera may take to answer a press. */
const answerTimeout = 10_000
type Tool = 'record' | 'talk' | 'photo'

/** What the user reads in place of the picture after these messages of the kit. */
const prompts: { [M in MeariMessage]?: TextKey } = {
  deviceOffline: 'CUSTOM_CAMERA_DEVICE_OFFLINE',
  playFailedBecauseNetError: 'CUSTOM_CAMERA_CHECK_DEVICE_STATUS',
  playTimeOut: 'CUSTOM_CAMERA_CONNECT_OVERTIME',
  keepFlowFailed: 'CUSTOM_CAMERA_CONNECT_OVERTIME',
  connect_vtm_timeout: 'CUSTOM_CAMERA_CONNECT_OVERTIME',
}

/** Plays the live picture of a partner's camera: sends commands to the kit's view and handles its messages. */
export class PartnerPlayer {
  /** Tools that the camera hasn't answered yet. */
  readonly busy = observable.set<Tool>()
  @observable accessor phase: StagePhase = 'resting'
  @observable accessor prompt: TextKey | undefined
  @observable accessor isRecording = false
  @observable accessor isTalking = false
  @observable accessor hasSound = false
  /** 1 high, 0 balanced; as the user has chosen. */
  @observable accessor sharpness = 0
  /** How much data the picture takes, in KB per second. */
  @observable accessor rate = 0
  /** The last quality that the camera has accepted. */
  private acceptedSharpness = 0
  /** The kit's view, which draws the picture and carries out the commands. */
  view: ViewHandle<MeariCommand> | null = null
  private pictureTimer?: ReturnType<typeof setTimeout>
  /** The last command for the microphone: true turned it on. */
  private wantsTalk = false
  /** A recording failed while the page was covered. */
  private hasFailed = false
  /** When the last recording began. */
  recordingSince = 0

  /**
   * `askForCode` asks the user for the camera's code; its `answer` gets none if the user closes the page. With a
   * `deviceid` clips are listed among the camera's recordings.
   */
  constructor(
    private readonly askForCode?: (isAgain: boolean, answer: (code?: string) => void) => void,
    private readonly deviceid?: string,
  ) {}

  private readonly answerTimers = new Map<Tool, ReturnType<typeof setTimeout>>()
  /** Sends a tool's command. The tool is busy until the camera has answered. */
  @action private startTool(tool: Tool, command: MeariCommand, value?: unknown): void {
    this.endWait(tool)
    this.busy.add(tool)
    this.answerTimers.set(
      tool,
      setTimeout(() => {
        this.endWait(tool)
        toast('operat_fail_retry')
      }, answerTimeout),
    )
    this.sendCommand(command, value)
  }
  /** The camera has answered: these tools can be used again. */
  @action private endWait(...tools: Tool[]): void {
    for (const tool of tools) {
      clearTimeout(this.answerTimers.get(tool))
      this.busy.delete(tool)
    }
  }
  private sendCommand(command: MeariCommand, value?: unknown): void {
    this.view?.send(command, value)
  }
  /** `prompt` says why there is no picture. Without a network, the phone is the reason. */
  @action private showPhase(phase: StagePhase, prompt?: TextKey): void {
    clearTimeout(this.pictureTimer)
    this.phase = phase
    this.prompt = prompt && !netWorkStore.network.isNetConnected ? 'CUSTOM_CAMERA_NETWORK_OFFLINE' : prompt
    if (phase === 'waiting')
      this.pictureTimer = setTimeout(() => this.showPhase('prompt', 'CUSTOM_CAMERA_CONNECT_OVERTIME'), pictureTimeout)
  }
  /** The verification code that the user has typed. */
  private code: string | undefined
  /** The user has paused the picture, so that it doesn't start by itself. */
  isPaused = false
  play = (): void => {
    this.isPaused = false
    if (!netWorkStore.network.isNetConnected) return this.showPhase('prompt', 'CUSTOM_CAMERA_NETWORK_OFFLINE')
    this.showPhase('waiting')
    if (this.code === undefined) this.sendCommand('play')
    else this.sendCommand('inputVerifyCode', this.code)
  }
  pause(): void {
    this.stop()
    this.isPaused = true
  }
  /** Stops picture, sound and recording. */
  stop(): void {
    if (this.isRecording) this.stopRecord()
    if (this.isTalking || this.busy.has('talk')) this.sendCommand('setTalking', false)
    if (this.phase !== 'resting') this.sendCommand('stop')
    this.endTools()
    this.showPhase('resting')
  }
  @action private endTools(): void {
    this.endWait('record', 'talk', 'photo')
    this.wantsTalk = false
    Object.assign(this, { isRecording: false, isTalking: false, hasSound: false })
  }
  /** Tells the user that a recording has failed while the page was covered. */
  tellMissedFailure(): void {
    if (this.hasFailed && phone.isAndroid) toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
    this.hasFailed = false
  }

  /** True if the tools can be used now. Otherwise tells the user to try again. */
  private get mayUse(): boolean {
    const isReady = this.phase === 'playing' && netWorkStore.network.isNetConnected
    if (!isReady) toast('operat_fail_retry')
    return isReady
  }
  /** Does the work if the permission is granted and the picture still plays, which the question may have ended. */
  private async runIfPermitted(use: CameraUse, work: () => void): Promise<void> {
    if (!(await CameraPermissionUtil.requestPermission(use))) toast('no_permission')
    else if (this.phase === 'playing') work()
  }
  private stopRecord(): void {
    this.sendCommand('stopRecord')
  }
  toggleRecord = async (): Promise<void> => {
    if (!this.mayUse || this.busy.has('record')) return
    if (this.isRecording) return this.startTool('record', 'stopRecord')
    await this.runIfPermitted('videoRecord', () => this.startTool('record', 'startRecord'))
  }
  toggleTalk = async (): Promise<void> => {
    // after a lost answer the talk is as it was before
    if (this.busy.has('talk') ? this.wantsTalk : this.isTalking) return this.setTalking(false)
    if (!this.mayUse) return
    await this.runIfPermitted('talk', () => this.setTalking(true))
  }
  private setTalking(isOn: boolean): void {
    this.wantsTalk = isOn
    this.startTool('talk', 'setTalking', isOn)
  }
  takePhoto = async (): Promise<void> => {
    if (!this.mayUse || this.busy.has('photo')) return
    await this.runIfPermitted('snapshot', () => this.startTool('photo', 'getCapture'))
  }
  @action private setSound(hasSound: boolean): void {
    this.hasSound = hasSound
    this.sendCommand('setVideoSound', hasSound)
  }
  toggleSound = (): void => {
    if (this.hasSound || this.mayUse) this.setSound(!this.hasSound)
  }
  /** Notes the quality that the user has chosen. The page hands it to the kit's view. */
  @action setSharpness(sharpness: number): void {
    this.sharpness = sharpness
  }
  turn = (direction: Direction): void => {
    if (this.mayUse) this.sendCommand('controlPTZDirection', sides[direction])
  }

  @action private beginRecord(): void {
    this.endWait('record')
    this.recordingSince = now()
    if (this.phase !== 'playing') return this.stopRecord() // the picture has ended meanwhile
    this.isRecording = true
  }
  @action private endRecord(message: TextKey): void {
    this.endWait('record')
    this.isRecording = false
    toast(message)
  }

  private async saveClip(path: string): Promise<void> {
    const isKept = !this.deviceid || !path || (await keepClip(this.deviceid, path, this.recordingSince))
    this.endRecord(isKept ? 'videoRecordSuccessTips' : 'operat_fail_retry')
  }

  onMessage = action(({ type, data }: { type: MeariMessage; data?: unknown }): void => {
    const prompt = prompts[type]
    if (prompt) {
      this.endTools()
      return this.showPhase('prompt', prompt)
    }
    switch (type) {
      case 'playSuccess':
        this.code = undefined
        return this.showPhase('playing')
      case 'stopSuccess':
        if (this.phase === 'playing') this.showPhase('resting')
        return
      case 'needVerifyCode':
        this.showPhase('resting')
        return this.askForCode?.(this.code !== undefined, (code) => (this.code = code))
      case 'rates':
        this.rate = Number(data) || 0
        return
      case 'startRecordSuccess':
        return this.beginRecord()
      case 'startRecordFail':
        return this.endRecord('SD_CARD_MEMORY_LOW')
      case 'recordSuccess':
        return void this.saveClip(String(data ?? ''))
      case 'recordFail':
        this.hasFailed = this.phase !== 'playing'
        return this.endRecord('HTTP_REQUEST_SERVER_FAIL_TEXT')
      case 'captureSuccess':
        this.endWait('photo')
        return toast('snapshotSuccessTips')
      case 'captureFail':
        this.endWait('photo')
        return toast('operat_fail_retry')
      case 'control_ptz_failed':
        return toast('operat_fail_retry')
      case 'startTalking':
      case 'stopTalking':
        this.isTalking = type === 'startTalking' && this.phase === 'playing' && this.wantsTalk
        if (type === 'startTalking' && !this.isTalking) return this.sendCommand('setTalking', false) // the user has stopped it meanwhile
        if (this.isTalking === this.wantsTalk) this.endWait('talk')
        return
      case 'startTalkingFailed':
      case 'notSupportTalk':
        this.isTalking = false
        this.wantsTalk = false
        this.endWait('talk')
        return toast('HTTP_REQUEST_SERVER_FAIL_TEXT')
      case 'setVideoLevelSuccess':
        this.acceptedSharpness = this.sharpness
        return
      case 'setVideoLevelFailed':
        this.sharpness = this.acceptedSharpness
        return toast('operat_fail_retry')
    }
  })
}
