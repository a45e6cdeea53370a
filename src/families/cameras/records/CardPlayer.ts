import { action, computed, observable, observableRef, runInAction } from 'mobx'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { toNumber } from '../../../core/util/outside'
import { type RecordStatus, RecordPlayerModule, type TfRecord } from '../../../native/cameras'
import { onNativeEvent } from '../../../native/events'
import { phone } from '../../../native/phone'
import { toast } from '../../../ui/toasts/ToastUtil'
import { askLinked } from '../p2p/askLinked'
import { cameraRead } from '../shared/cameraCalls'
import { CameraPermissionUtil } from '../shared/CameraPermissionUtil'

const timeouts = { command: 10_000, photo: 5000 }

type CardTool = 'toggle' | 'before' | 'next' | 'photo'
interface Options {
  did: string
  record: TfRecord
  index: number
  recordListSize: number
  /** The recording at this position of the list. */
  getRecord(place: number): TfRecord | undefined
}

/** The page that uses the phone's only player for recordings, by its options. */
let current: Options | undefined

/** Plays a recording from a camera's storage card in the phone's player. */
export class CardPlayer {
  @observableRef accessor record: TfRecord
  @observable accessor index: number
  /** The view can be drawn. */
  @observable accessor isShown = false
  @observable accessor isError = false
  /** The first recording has started, so that the user can go to the others. */
  @observable accessor hasBegun = false
  /** The recording plays, once it has begun. */
  @observable accessor playIcon = true
  /** The position in the recording, in seconds. */
  @observable accessor progress = 0
  /** The recording's length, in seconds. */
  @observable accessor allTime = 0
  /** Tools that are still working. */
  readonly busy = observable.set<CardTool>()
  private isSeeking = false
  /** The page was covered before the recording started: pause it then. */
  private pausesAtStart = false
  private isClosed = false
  private lastCommand: Promise<unknown> = Promise.resolve()

  constructor(private readonly options: Options) {
    this.record = options.record
    this.index = options.index
  }

  /** Prepares the player for this page. Returns a function that ends it. */
  open(): () => void {
    current = this.options
    const unsubscribe = onNativeEvent('onRecordVideoChange', this.onEvent)
    void this.preparePlayer()
    return () => {
      this.isClosed = true
      unsubscribe()
      void this.lastCommand.then(this.stop)
    }
  }
  /** Pauses the player, unless the next page uses it already. */
  private readonly stop = (): void => {
    if (current === this.options && this.isShown)
      void Promise.resolve(RecordPlayerModule.parseRecordVideo()).catch(() => undefined)
  }
  private readonly preparePlayer = async (): Promise<void> => {
    const { did } = this.options
    if (!did) return
    try {
      await askLinked(did, () => cameraRead(() => RecordPlayerModule.createRecordController(did), timeouts.command))
      await cameraRead(() => RecordPlayerModule.setRecord(this.record), timeouts.command)
      if (!this.isClosed) runInAction(() => (this.isShown = true))
    } catch (error) {
      this.showError(error)
    }
  }
  @action private showError(error: unknown): void {
    LogUtil.warn('CardPlayer ', nameFailure(error))
    this.isError = true
    this.isShown = false
  }
  retry = action((): void => {
    this.isError = false
    this.hasBegun = false
    void this.preparePlayer()
  })

  private readonly onEvent = action((event: RecordStatus): void => {
    if (event.did !== this.options.did) return
    if (event.cmd === 'viewPrepareSuccess') void this.startPlaying()
    else if (event.cmd === 'startSuccess') {
      this.hasBegun = true
      this.allTime = toNumber(event.allTime)
      if (this.pausesAtStart) this.onCovered()
    } else if (event.cmd === 'recordPlayEnd') {
      this.progress = 0
      this.playIcon = false
    } else if (event.cmd === 'onProgressChange' && !this.isSeeking)
      this.progress = Math.floor(toNumber(event.progress) / 1000)
  })

  /** Runs one command after the other. Tells the user when one fails. */
  private run(work: () => Promise<unknown> | undefined, done?: () => void): Promise<boolean> {
    const result = this.lastCommand.then(async () => {
      try {
        await cameraRead(async () => work(), timeouts.command)
        runInAction(() => done?.())
        return true
      } catch (error) {
        LogUtil.warn('CardPlayer ', nameFailure(error))
        if (!this.isClosed) toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
        return false
      }
    })
    this.lastCommand = result
    return result
  }
  /** Does a tool's work, and ignores its presses meanwhile. */
  private async use(tool: CardTool, work: () => Promise<unknown>): Promise<void> {
    if (this.busy.has(tool)) return
    runInAction(() => this.busy.add(tool))
    await work().finally(() => runInAction(() => this.busy.delete(tool)))
  }
  private async startPlaying(): Promise<void> {
    const isStarted = await this.run(() => RecordPlayerModule.startPlayRecord())
    if (!isStarted && !this.isClosed) this.showError('not started')
  }
  toggle = (): Promise<void> => this.use('toggle', () => this.setPlaying())
  /** Plays or pauses. Without `next` it switches, once earlier commands are done. */
  private async setPlaying(next?: boolean): Promise<void> {
    if (this.isError) return
    let willPlay = false
    await this.run(
      () => {
        willPlay = next ?? !this.playIcon
        if (willPlay === this.playIcon) return undefined
        return willPlay ? RecordPlayerModule.resumeRecordVideo() : RecordPlayerModule.parseRecordVideo()
      },
      () => (this.playIcon = willPlay),
    )
  }

  /** Pauses the recording, as another page covers this one. */
  onCovered = (): void => {
    this.pausesAtStart = !this.hasBegun
    if (this.hasBegun) void this.setPlaying(false)
  }
  /** The user sees the page again. The recording stays paused. */
  onSeen = (): void => void (this.pausesAtStart = false)

  /** Whether there is a next recording, or with -1 a previous one, to play now. */
  canStep = (by: 1 | -1): boolean => {
    const next = this.index + by
    return !this.isError && this.hasBegun && next >= 0 && next < this.options.recordListSize
  }
  /** Plays the next recording of the list, or with -1 the previous one. */
  step = (by: 1 | -1): Promise<void> => this.use(by > 0 ? 'next' : 'before', () => this.playNeighbour(by))
  private async playNeighbour(by: 1 | -1): Promise<void> {
    let record: TfRecord | undefined
    await this.run(
      () => {
        record = this.canStep(by) ? this.options.getRecord(this.index + by) : undefined
        return record && RecordPlayerModule.changeRecord(record)
      },
      () => record && Object.assign(this, { record, index: this.index + by, playIcon: true, progress: 0 }),
    )
  }
  seek = async (seconds: number): Promise<void> => {
    if (!this.hasBegun) return
    this.isSeeking = true
    await this.run(
      () => RecordPlayerModule.setProgress(seconds),
      () => (this.progress = seconds),
    )
    this.isSeeking = false
  }
  takePhoto = (): Promise<void> => this.use('photo', () => this.savePhoto())
  private async savePhoto(): Promise<void> {
    if (phone.isIOS && !(await CameraPermissionUtil.requestPermission('recordSnapshot'))) return toast('no_permission')
    const answer = await cameraRead(() => RecordPlayerModule.recordSnapshot(), timeouts.photo).catch((error) => {
      LogUtil.warn('recordSnapshot ', nameFailure(error))
    })
    toast(answer === '0' ? 'snapshotSuccessTips' : 'OPERATE_FAIL')
  }

  @computed get phase(): 'prompt' | 'waiting' | 'resting' | 'playing' {
    if (this.isError) return 'prompt'
    if (!this.hasBegun) return 'waiting'
    return this.playIcon ? 'playing' : 'resting'
  }
}
