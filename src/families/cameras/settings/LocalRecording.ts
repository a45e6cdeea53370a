import { action, computed, observable, observableRef, runInAction } from 'mobx'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { CommonUtils, isTimeout } from '../../../core/util/CommonUtils'
import { CustomCameraModule } from '../../../native/cameras'
import type { Thing } from '../../../things/model/Thing'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { askLinked } from '../p2p/askLinked'
import { cameraRead, cameraWrite, writeSurely } from '../shared/cameraCalls'
import { type CardRecord, cardStates, checkoutSDCard } from '../shared/checkoutSDCard'
import { attempted } from './attempted'
import { formatCard } from './formatCard'

const times = { answer: 6000, pause: 3000 }
const mostQuestions = 10
const unknown: CardRecord = { status: '-', total: '-', free: '-' }
const tell = (key: TextKey) => ToastUtil.showToast(I18n.t(key))

interface Options {
  did: string
  getThing(): Thing
  /** What the page before has known already. */
  card?: CardRecord
  onCard?(card: CardRecord): void
}

/** What a camera records to its storage card, and how that card is. */
export class LocalRecording {
  @observable accessor isRecord = false
  /** Whether it records has been told. */
  @observable accessor canSet = false
  @observableRef accessor card: CardRecord
  /** There is one, as far as the camera has said. */
  @observable accessor hasCard: boolean
  /** It has kept silent, or refused to tell. */
  @observable accessor hasFailed = false
  private mayAskAgain = true
  /** Since the card was first said to be formatted, by whomever. */
  private questions = 0
  private isFollowing = false
  /** Of the newest question about the card: older ones end. */
  private turn = 0

  constructor(private readonly options: Options) {
    const { card } = options
    this.card = card ?? unknown
    this.hasCard = card !== undefined && card.state !== cardStates.none && card.state !== cardStates.formats
  }
  /** The camera hasn't said anything about its card, and may yet. */
  @computed get isWaiting(): boolean {
    return this.card === unknown && !this.hasFailed
  }
  @computed get isUsable(): boolean {
    return this.card.state === cardStates.fine
  }
  @computed get isFormatting(): boolean {
    return this.card.state === cardStates.formats
  }

  load(): void {
    if (!this.options.did) return
    runInAction(() => (this.hasFailed = false))
    void this.readRecording()
    void this.readCard()
  }
  private ask<T>(question: (did: string) => Promise<T>, longest?: number): Promise<T> {
    const { did } = this.options
    return askLinked(did, () => cameraRead(() => question(did), longest))
  }
  private async readRecording(): Promise<void> {
    try {
      await this.askRecording()
    } catch (error) {
      LogUtil.warn('checkLocalRecordStatus error ', nameFailure(error))
      runInAction(() => (this.hasFailed = true))
    }
  }
  private async askRecording(): Promise<boolean> {
    const answer = await this.ask((did) => CustomCameraModule.getLocalRecordStatus(did))
    runInAction(() => Object.assign(this, { canSet: true, isRecord: String(answer) !== '0' }))
    return this.isRecord
  }
  @action private show(card: CardRecord): void {
    this.card = card
    this.hasCard = card.state !== cardStates.none
    this.options.onCard?.(card)
  }
  /** A card that is being formatted is asked for until it is fine, or has had time enough. */
  private async readCard(): Promise<void> {
    const { getThing } = this.options
    const turn = ++this.turn
    try {
      const card = checkoutSDCard(
        await this.ask((did) => CustomCameraModule.getDeviceInfo(did), times.answer),
        getThing(),
      )
      if (turn !== this.turn) return
      const formats = card.state === cardStates.formats
      const isEnd = card.state === cardStates.fine || this.questions >= mostQuestions
      if (isEnd || !(this.isFollowing || formats)) {
        this.endFollowing()
        return this.show(card)
      }
      if (formats && !this.isFormatting) this.show(card)
      this.isFollowing = true
      this.questions++
      await CommonUtils.sleep(times.pause)
      return turn === this.turn ? await this.readCard() : undefined
    } catch (error) {
      if (turn !== this.turn) return
      this.endFollowing()
      LogUtil.warn('get device system info error1 :', nameFailure(error))
      if (!this.mayAskAgain || !isTimeout(error)) return runInAction(() => void (this.hasFailed = true))
      this.mayAskAgain = false
      return this.readCard()
    }
  }
  private endFollowing(): void {
    this.questions = 0
    this.isFollowing = false
  }

  /** True when the camera does as it was asked. */
  record = async (isOn: boolean): Promise<boolean> => {
    const { did } = this.options
    if (!this.canSet) {
      tell('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      return false
    }
    const { total, status } = this.card
    const now = this.card.state ?? cardStates.fine
    if (isOn && (now !== cardStates.fine || total === 0 || total === '')) {
      // one that is there, but faulty, says it with its own word
      ToastUtil.showToast(now > cardStates.none && status ? status : I18n.t('IOT_CAMERA_NO_TF_CARD_ERROR'))
      return false
    }
    const send = () => cameraWrite(() => CustomCameraModule.setLocalRecordStatus(did, isOn), times.answer)
    const isDone = async () => (await this.askRecording()) === isOn
    if (!(await attempted('record', () => writeSurely(send, isDone), did))) return false
    runInAction(() => (this.isRecord = isOn))
    if (isOn) tell('IOT_CAMERA_SET_UP_LOCAL_RECORD')
    return true
  }
  format = async (): Promise<boolean> => {
    if (!(await formatCard(this.options.did))) return false
    this.show({ status: I18n.t('SD_FORMATEING'), total: 0, free: 0, state: cardStates.formats, errorText: true })
    this.questions = 0
    this.isFollowing = true
    void this.readCard()
    return true
  }
}
