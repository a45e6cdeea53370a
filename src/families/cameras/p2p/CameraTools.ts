import { action, computed, observable, runInAction } from 'mobx'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { nameFailure } from '../../../core/errors/nameFailure'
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
import type { P2pSession } from './P2pSession'

const tag = 'CameraTools '
const times = { photo: 5000, flip: 6000, save: 10_000 }
/** How far one step turns a camera that is turned through the cloud. */
const degrees = 15

const showError = (key: TextKey) => ToastUtil.showRedShortCenter(I18n.t(key))

export type Tool = 'talk' | 'listen' | 'record' | 'photo' | 'flip'

/** The tools of a live picture. Each is `busy` until the camera has answered, and tells the user when it fails. */
export class CameraTools {
  readonly busy = observable.map<Tool, () => Promise<void>>({}, { deep: false })
  @observable accessor isRecording = false
  @observable accessor isFlipped = false
  /** When the clip began that is recorded or being saved; 0 without one. */
  startRecordTime = 0
  /** The phone is writing the clip. */
  @observable accessor isSaving = false
  private saving?: ReturnType<typeof setTimeout>
  private isOver = false
  private readonly stopHearing: () => void

  constructor(
    private readonly session: P2pSession,
    private readonly getThing: () => Thing,
  ) {
    session.onInterrupted = () => this.isRecording && this.stopRecording()
    this.stopHearing = onNativeEvent('onVideoStatusChanged', this.onVideoStatus)
  }
  /** A clip that is still being written is saved first. */
  dispose(): void {
    this.isOver = true
    this.stopIfDone()
  }
  private stopIfDone(): void {
    if (this.isOver && !this.isSaving && !this.busy.has('record')) this.stopHearing()
  }

  /** Without a picture the tools can't be used. */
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
      this.stopIfDone()
    }
  }
  /** For tools that need picture, network and a permission. */
  private use(tool: Tool, use: CameraUse | undefined, work: () => Promise<void>): Promise<void> {
    return this.run(tool, async () => {
      if (!netWorkStore.network.isNetConnected) return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      if (!this.isEnabled) return
      if (use && !(await CameraPermissionUtil.requestPermission(use))) return toast('no_permission')
      if (this.isEnabled) await work() // the question for the permission may have ended the picture
    })
  }

  /** How often each was switched off: a start that still waits is dropped then. */
  private readonly ended = { talk: 0, listen: 0 }
  /** Sound can be switched off at any time: without picture or network, and before the camera has answered. */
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
        void Promise.resolve(CustomCameraModule.stopVideoRecord()).catch(() => undefined) // it may still begin
        return toast('operat_fail_retry')
      }
      this.startRecordTime = now()
      runInAction(() => (this.isRecording = true))
      if (!this.isEnabled) this.stopRecording()
    })
  }
  @action private stopRecording(): void {
    this.isRecording = false
    this.isSaving = true
    this.saving = setTimeout(() => this.endClip('operat_fail_retry'), times.save)
    Promise.resolve(CustomCameraModule.stopVideoRecord()).catch(() => this.endClip('operat_fail_retry'))
  }
  /** The phone ends a clip by itself when its storage is full. */
  @action private endClip(word: TextKey): void {
    clearTimeout(this.saving)
    this.isRecording = false
    this.isSaving = false
    this.stopIfDone()
    toast(word)
  }
  private async saveClip(path: string): Promise<void> {
    const { startRecordTime } = this
    this.startRecordTime = 0
    const isKept = await keepClip(this.getThing().deviceid, path, startRecordTime)
    this.endClip(isKept ? 'videoRecordSuccessTips' : 'operat_fail_retry')
  }
  private readonly onVideoStatus = (event: VideoStatus): void => {
    if (event.did !== this.did) return
    if (event.cmd === 'videoRecordSuccess') {
      if (this.startRecordTime) void this.saveClip(event.path) // not a clip of an earlier page
    } else if (event.cmd === 'videoRecordFail') {
      if (this.startRecordTime) this.endClip('operat_fail_retry')
      this.startRecordTime = 0
    } else if (event.cmd === 'startSuccess' && !this.busy.has('flip')) void this.readFlip() // another phone may have flipped it
  }

  // Upside down

  /** False when the camera doesn't answer. */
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
  /** Works without a picture, too. Asks first, as another phone may have flipped it. */
  flip = () =>
    this.run('flip', async () => {
      if (!(await this.readFlip())) return showError('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      const next = !this.isFlipped
      const write = () => cameraWrite(() => CustomCameraModule.isOverTurn(this.did, next ? 1 : 0), times.flip)
      const hasTurned = async () => (await this.readFlip()) && this.isFlipped === next
      try {
        await writeSurely(write, hasTurned)
        runInAction(() => (this.isFlipped = next))
      } catch {
        showError('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      }
    })

  /** Turns the camera by one step; some cameras through the cloud, on Android. */
  turn = async (direction: Direction, byCloud = false): Promise<void> => {
    if (!this.isEnabled || !netWorkStore.network.isNetConnected) return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
    if (phone.isAndroid && byCloud) {
      const params = { cam_pan_direction: cloudDirections[direction], cam_pan_degrees: degrees }
      const result = await RequestQueueOperator.handleWithVibrate(this.getThing(), params, { about: 'turn' })
      if (result.error !== 0) RequestQueueOperator.intereptorRespnose(result)
    } else
      await Promise.resolve(CustomCameraModule.devStartMove(direction)).catch(() =>
        toast('OPERATION_FAIL_CHECK_NETWORK_RETRY'),
      )
  }
}
