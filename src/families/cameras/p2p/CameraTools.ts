import { action, computed, observable, runInAction } from 'mobx'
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
import { commandThing } from '../../../things/command/commandThing'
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
const timeouts = { photo: 5000, flip: 6000, save: 10_000 }
/** How far one step turns a camera that is turned through the cloud. */
const degrees = 15

const showError = (key: TextKey) => ToastUtil.showRedShortCenter(I18n.t(key))

/** A tool of the live picture. */
export type Tool = 'talk' | 'listen' | 'record' | 'photo' | 'flip'

/** The tools of a live picture. They tell the user when they fail. */
export class CameraTools {
  /** The tools that are working, each with its current call. */
  readonly busy = observable.map<Tool, () => Promise<void>>({}, { deep: false })
  @observable accessor isRecording = false
  @observable accessor isFlipped = false
  /** When the clip began that is being recorded or saved. 0 if there is none. */
  startRecordTime = 0
  /** The phone is writing the clip. */
  @observable accessor isSaving = false
  private saveTimer?: ReturnType<typeof setTimeout>
  private isDisposed = false
  private readonly unsubscribe: () => void

  constructor(
    private readonly session: P2pSession,
    private readonly getThing: () => Thing,
  ) {
    session.onInterrupted = () => this.isRecording && this.stopRecording()
    this.unsubscribe = onNativeEvent('onVideoStatusChanged', this.onVideoStatus)
  }
  /** Called when the page closes. A clip that is still being written is saved first. */
  dispose(): void {
    this.isDisposed = true
    this.unsubscribeIfDone()
  }
  /** Ends the subscription once the page is closed and no clip is being saved. */
  private unsubscribeIfDone(): void {
    if (this.isDisposed && !this.isSaving && !this.busy.has('record')) this.unsubscribe()
  }

  /** Whether the tools can be used: only while there is a picture. */
  @computed get isEnabled(): boolean {
    return this.session.isPlaying
  }
  private get did(): string {
    return this.session.link?.did ?? ''
  }

  /** Does a tool's work, and marks it as busy meanwhile. Does nothing if it is busy already. */
  private async runTool(tool: Tool, work: () => Promise<void>): Promise<void> {
    if (this.busy.has(tool)) return
    runInAction(() => this.busy.set(tool, work))
    try {
      await work()
    } finally {
      if (this.busy.get(tool) === work) runInAction(() => this.busy.delete(tool))
      this.unsubscribeIfDone()
    }
  }
  /** Does the work of tools that need the picture, the network and perhaps a permission. */
  private runWithPicture(tool: Tool, use: CameraUse | undefined, work: () => Promise<void>): Promise<void> {
    return this.runTool(tool, async () => {
      if (!netWorkStore.network.isNetConnected) return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      if (!this.isEnabled) return
      if (use && !(await CameraPermissionUtil.requestPermission(use))) return toast('no_permission')
      if (this.isEnabled) await work() // the question for the permission may have ended the picture
    })
  }

  /** How often each was switched off. A start that was still waiting at that time is dropped. */
  private readonly offCounts = { talk: 0, listen: 0 }
  /** Turns a sound on or off. Off works at any time: without picture or network, and before the camera has answered. */
  private async toggleSound(tool: 'talk' | 'listen', isOn: boolean, use?: CameraUse): Promise<void> {
    const turn = this.session[tool]
    if (isOn || this.busy.has(tool)) {
      this.offCounts[tool]++
      runInAction(() => this.busy.delete(tool))
      return turn(false).catch((error) => LogUtil.info(tag, 'end ', tool, ' ', nameFailure(error)))
    }
    const before = this.offCounts[tool]
    const isWanted = () => before === this.offCounts[tool]
    return this.runWithPicture(tool, use, async () => {
      if (isWanted()) await turn(true).catch(() => isWanted() && toast('operat_fail_retry'))
    })
  }
  toggleTalk = () => this.toggleSound('talk', this.session.isTalking, 'talk')
  toggleListen = () => this.toggleSound('listen', this.session.isListening)

  takePhoto = () =>
    this.runWithPicture('photo', 'snapshot', async () => {
      if (phone.isAndroid) {
        const storage = await PermissionManager.getReadStoragePermission()
        if (!(await PermissionUtils.grantPermissions(storage))) return toast('operat_fail_retry')
      }
      try {
        const answer = await cameraRead(() => CustomCameraModule.snapshot(), timeouts.photo)
        if (answer === '0') toast('snapshotSuccessTips')
      } catch (error) {
        toast(String((error as NativeFailure)?.code) === '0' ? 'SD_CARD_MEMORY_LOW' : 'operat_fail_retry')
      }
    })

  // Clips

  toggleRecord = async (): Promise<void> => {
    if (this.isRecording) return this.stopRecording()
    if (this.isSaving) return
    return this.runWithPicture('record', 'videoRecord', async () => {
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
    this.saveTimer = setTimeout(() => this.endClip('operat_fail_retry'), timeouts.save)
    Promise.resolve(CustomCameraModule.stopVideoRecord()).catch(() => this.endClip('operat_fail_retry'))
  }
  /** Called when a clip was saved or has failed. It also fails while recording, when the phone's storage is full. */
  @action private endClip(message: TextKey): void {
    clearTimeout(this.saveTimer)
    this.isRecording = false
    this.isSaving = false
    this.unsubscribeIfDone()
    toast(message)
  }
  private async saveClip(path: string): Promise<void> {
    const { startRecordTime } = this
    this.startRecordTime = 0
    const isKept = await keepClip(this.getThing().deviceid, path, startRecordTime)
    this.endClip(isKept ? 'videoRecordSuccessTips' : 'operat_fail_retry')
  }
  /** Ends a clip that the phone has written or failed to write, and reads the flip when the picture starts. */
  private readonly onVideoStatus = (event: VideoStatus): void => {
    if (event.did !== this.did) return
    if (event.cmd === 'videoRecordSuccess') {
      if (this.startRecordTime) void this.saveClip(event.path) // not a clip of an earlier page
    } else if (event.cmd === 'videoRecordFail') {
      if (this.startRecordTime) this.endClip('operat_fail_retry')
      this.startRecordTime = 0
    } else if (event.cmd === 'startSuccess' && !this.busy.has('flip')) void this.readFlip() // another phone may have flipped it
  }

  // Flip

  /** Reads whether the picture is upside down. False when the camera doesn't answer. */
  private async readFlip(): Promise<boolean> {
    const { did } = this
    if (!did) return false
    try {
      const flipped = await cameraRead(() => CustomCameraModule.getOverTurnStatus(did), timeouts.flip)
      runInAction(() => (this.isFlipped = Number.parseInt(String(flipped), 10) !== 0))
      return true
    } catch (error) {
      LogUtil.info(tag, 'checkCameraInfo error ', nameFailure(error))
      return false
    }
  }
  /** Turns the picture upside down or back. Reads the state first, as another phone may have changed it. */
  flip = () =>
    this.runTool('flip', async () => {
      if (!(await this.readFlip())) return showError('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      const next = !this.isFlipped
      const write = () => cameraWrite(() => CustomCameraModule.isOverTurn(this.did, next ? 1 : 0), timeouts.flip)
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
      await commandThing(this.getThing(), params, { byQueue: true, about: 'turn' })
    } else
      await Promise.resolve(CustomCameraModule.devStartMove(direction)).catch(() =>
        toast('OPERATION_FAIL_CHECK_NETWORK_RETRY'),
      )
  }
}
