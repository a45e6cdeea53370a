import { action, computed, observable, observableRef, runInAction } from 'mobx'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { nameFailure } from '../../../core/errors/nameFailure'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { isTimeout } from '../../../core/util/CommonUtils'
import { CustomCameraModule, type VideoStatus } from '../../../native/cameras'
import { onNativeEvent } from '../../../native/events'
import { phone } from '../../../native/phone'
import type { NativeFailure } from '../../../native/types'
import type { Thing } from '../../../things/model/Thing'
import { PermissionManager } from '../../../ui/permissions/PermissionManager'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'
import { cameraRead, cameraWrite, writeSurely } from '../shared/cameraCalls'
import { CameraPermissionUtil, type CameraUse } from '../shared/CameraPermissionUtil'
import { cloudDirections, type Direction } from '../shared/directions'
import { keepClip } from '../shared/phoneClips'
import { type Motion, readMotion } from './motion'
import type { P2pSession } from './P2pSession'

const tag = 'CameraTools '
const times = { photo: 5000, flip: 6000, save: 10_000 }
const second = 1000
/** How long a camera is left alone that doesn't tell how it watches; twice as long after each question. */
const [shortestPause, longestPause] = [500, 60_000]
/** How far one step turns a camera that is asked through the cloud. */
const degrees = 15

const sayRed = (key: TextKey) => ToastUtil.showRedShortCenter(I18n.t(key))

export type Tool = 'talk' | 'listen' | 'record' | 'photo' | 'flip'

/** What can be done with a live picture. Each tool is `busy` until its answer is there; a failure is told. */
export class CameraTools {
  readonly busy = observable.map<Tool, () => Promise<void>>({}, { deep: false })
  @observable accessor isRecording = false
  /** Of the running recording. */
  @observable accessor seconds = 0
  @observable accessor isFlipped = false
  /** How it watches for movement; level 0 is off. Nothing until it has said so. */
  @observableRef accessor motion: Motion | undefined
  private isReadingMotion = false
  private motionPause = shortestPause
  private motionDue = 0
  /** Of the clip that is awaited; 0 while there is none. */
  private startRecordTime = 0
  private clock?: ReturnType<typeof setInterval>
  /** The clip is being written. */
  @observable accessor isSaving = false
  private saving?: ReturnType<typeof setTimeout>
  private isOver = false
  private readonly stopHearing: () => void
  private readonly settings: { remove(): void }

  constructor(
    private readonly session: P2pSession,
    private readonly getThing: () => Thing,
  ) {
    session.onInterrupted = () => this.isRecording && this.stopRecording()
    this.stopHearing = onNativeEvent('onVideoStatusChanged', this.hear)
    const { CameraMotionSettingUpdate } = AppEventEmitter.EVENT
    this.settings = AppEventEmitter.addListener(CameraMotionSettingUpdate, ({ did, level, isWarning }) => {
      if (did === this.did) this.setMotion(level, isWarning)
    })
  }
  /** A clip that is still being written is kept all the same. */
  dispose(): void {
    this.isOver = true
    this.settings.remove()
    this.rest()
  }
  private rest(): void {
    if (this.isOver && !this.isSaving && !this.busy.has('record')) this.stopHearing()
  }

  /** The other tools rest while there is no picture. */
  @computed get isEnabled(): boolean {
    return this.session.isPlaying
  }
  private get did(): string {
    return this.session.link?.did ?? ''
  }

  private async run(tool: Tool, work: () => Promise<void>): Promise<void> {
    if (this.busy.has(tool)) return
    runInAction(() => this.busy.set(tool, work))
    try {
      await work()
    } finally {
      if (this.busy.get(tool) === work) runInAction(() => this.busy.delete(tool))
      this.rest()
    }
  }
  /** For tools that need picture, network and a permission. */
  private use(tool: Tool, use: CameraUse | undefined, work: () => Promise<void>): Promise<void> {
    return this.run(tool, async () => {
      if (!netWorkStore.network.isNetConnected) return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      if (!this.isEnabled) return
      if (use && !(await CameraPermissionUtil.requestPermission(use))) return toast('no_permission')
      if (this.isEnabled) await work()
      else this.session.whenPlaying(() => void this.run(tool, work))
    })
  }

  private readonly ended = { talk: 0, listen: 0 }
  /**
   * Sound can be ended at any time, with or without picture and network, and while the camera has yet to begin: who takes a
   * talk back at once isn't heard.
   */
  private async toggleSound(tool: 'talk' | 'listen', isOn: boolean, use?: CameraUse): Promise<void> {
    const turn = this.session[tool]
    if (isOn || this.busy.has(tool)) {
      this.ended[tool]++
      runInAction(() => this.busy.delete(tool))
      return turn(false).catch((error) => LogUtil.info(tag, 'end ', tool, ' ', nameFailure(error)))
    }
    const before = this.ended[tool]
    const isWanted = () => before === this.ended[tool]
    return this.use(tool, use, async () => {
      if (isWanted()) await turn(true).catch(() => isWanted() && toast('operat_fail_retry'))
    })
  }
  toggleTalk = () => this.toggleSound('talk', this.session.isTalking, 'talk')
  toggleListen = () => this.toggleSound('listen', this.session.isListening)

  takePhoto = () =>
    this.use('photo', 'snapshot', async () => {
      if (phone.isAndroid) {
        const storage = await PermissionManager.getReadStoragePermission()
        if (!(await PermissionUtils.grantPermissions(storage))) return toast('operat_fail_retry')
      }
      try {
        const answer = await cameraRead(() => CustomCameraModule.snapshot(), times.photo)
        if (answer === '0') toast('snapshotSuccessTips')
      } catch (error) {
        toast(String((error as NativeFailure)?.code) === '0' ? 'SD_CARD_MEMORY_LOW' : 'operat_fail_retry')
      }
    })

  // Clips

  toggleRecord = async (): Promise<void> => {
    if (this.isRecording) return this.stopRecording()
    if (this.isSaving) return
    return this.use('record', 'videoRecord', async () => {
      try {
        await cameraRead(() => CustomCameraModule.startVideoRecord())
      } catch (error) {
        if (!isTimeout(error)) return toast('SD_CARD_MEMORY_LOW')
        void Promise.resolve(CustomCameraModule.stopVideoRecord()).catch(() => undefined) // it may begin yet
        return toast('operat_fail_retry')
      }
      this.startRecordTime = now()
      const begin = Date.now()
      runInAction(() => Object.assign(this, { isRecording: true, seconds: 0 }))
      this.clock = setInterval(() => this.tick(begin), second)
      if (!this.isEnabled) this.stopRecording()
    })
  }
  @action private tick(begin: number): void {
    this.seconds = Math.round((Date.now() - begin) / second)
    if (!netWorkStore.network.isNetConnected || !this.session.isPlaying) this.stopRecording()
  }
  @action private stopRecording(): void {
    clearInterval(this.clock)
    this.isRecording = false
    this.isSaving = true
    this.saving = setTimeout(() => this.endClip('operat_fail_retry'), times.save)
    Promise.resolve(CustomCameraModule.stopVideoRecord()).catch(() => this.endClip('operat_fail_retry'))
  }
  /** Also when the phone has ended it by itself, as one without room does. */
  @action private endClip(word: TextKey): void {
    clearInterval(this.clock)
    clearTimeout(this.saving)
    this.isRecording = false
    this.isSaving = false
    this.rest()
    toast(word)
  }
  private async keep(path: string): Promise<void> {
    const { startRecordTime } = this
    this.startRecordTime = 0
    const isKept = await keepClip(this.getThing().deviceid, path, startRecordTime)
    this.endClip(isKept ? 'videoRecordSuccessTips' : 'operat_fail_retry')
  }
  private readonly hear = (event: VideoStatus): void => {
    if (event.did !== this.did) return
    if (event.cmd === 'videoRecordSuccess') {
      if (this.startRecordTime) void this.keep(event.path) // not one that the page before has left behind
    } else if (event.cmd === 'videoRecordFail') {
      if (this.startRecordTime) this.endClip('operat_fail_retry')
      this.startRecordTime = 0
    } else if (event.cmd === 'startSuccess') {
      if (!this.busy.has('flip')) void this.readFlip() // somebody else may have turned it
      this.motionDue = 0
    }
    if (!this.motion && Date.now() >= this.motionDue) void this.readMotion() // with the next word of the picture
  }

  private async readMotion(): Promise<void> {
    if (this.isReadingMotion) return
    this.isReadingMotion = true
    try {
      const { level, isWarning } = await readMotion(this.did)
      this.setMotion(level, isWarning)
    } catch (error) {
      LogUtil.info(tag, 'checkMotionStatus error ', nameFailure(error))
      this.motionDue = Date.now() + this.motionPause
      this.motionPause = Math.min(2 * this.motionPause, longestPause)
    } finally {
      this.isReadingMotion = false
    }
  }
  private readonly setMotion = action((level: number, isWarning: boolean) => void (this.motion = { level, isWarning }))
  /** What the page of these settings begins with; it tells what becomes of them. */
  getMotionParams() {
    const { level = 0, isWarning = false } = this.motion ?? {}
    return { defaultOpen: level > 0, defaultLevel: level, defaultWarning: isWarning, onChangeSwitch: this.setMotion }
  }

  // How it looks

  /** False when the camera hasn't told. */
  private async readFlip(): Promise<boolean> {
    const { did } = this
    if (!did) return false
    try {
      const flipped = await cameraRead(() => CustomCameraModule.getOverTurnStatus(did), times.flip)
      runInAction(() => (this.isFlipped = Number.parseInt(String(flipped), 10) !== 0))
      return true
    } catch (error) {
      LogUtil.info(tag, 'checkCameraInfo error ', nameFailure(error))
      return false
    }
  }
  /** Also while the picture is on its way. It begins with how the picture is now: another phone may have turned it. */
  flip = () =>
    this.run('flip', async () => {
      if (!(await this.readFlip())) return sayRed('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      const next = !this.isFlipped
      const write = () => cameraWrite(() => CustomCameraModule.isOverTurn(this.did, next ? 1 : 0), times.flip)
      const hasTurned = async () => (await this.readFlip()) && this.isFlipped === next
      try {
        await writeSurely(write, hasTurned)
        runInAction(() => (this.isFlipped = next))
      } catch {
        sayRed('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      }
    })

  /** One step. Some cameras are asked through the cloud, on Android. */
  turn = async (direction: Direction, byCloud = false): Promise<void> => {
    if (!this.isEnabled || !netWorkStore.network.isNetConnected) return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
    if (phone.isAndroid && byCloud) {
      const params = { cam_pan_direction: cloudDirections[direction], cam_pan_degrees: degrees }
      const result = await RequestQueueOperator.handleWithVibrate(this.getThing(), params)
      if (result.error !== 0) RequestQueueOperator.intereptorRespnose(result)
    } else
      await Promise.resolve(CustomCameraModule.devStartMove(direction)).catch(() =>
        toast('OPERATION_FAIL_CHECK_NETWORK_RETRY'),
      )
  }
}
