import { action, computed, observable, observableRef, runInAction } from 'mobx'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { awaitChange } from '../../../things/changes/awaitChange'
import type { Thing } from '../../../things/model/Thing'
import { askLinked } from '../p2p/askLinked'
import { type CardRecord, cardStates } from '../shared/checkoutSDCard'
import { type CardLack, findLack, readCard } from '../shared/readCard'
import { formatCard } from './formatCard'

/** While a card is being formatted: the time between two questions, in ms, and their highest number. */
const pause = 3000
const maxQuestions = 10
const unknownCard: CardRecord = { status: '-', total: '-', free: '-' }

interface Options {
  did: string
  getThing(): Thing
  /** The card as the previous page has shown it. */
  card?: CardRecord
  onCard?(card: CardRecord): void
}

/** The state of a camera's storage card, for pages that show it. */
export class StorageCard {
  @observableRef accessor card: CardRecord
  /** The camera hasn't answered, or has refused. */
  @observable private accessor hasFailed = false
  /** Number of the newest question. Older ones stop. */
  private lastQuestion = 0
  private isAsking = false

  constructor(private readonly options: Options) {
    this.card = options.card ?? unknownCard
  }
  /** The camera doesn't answer, or the phone is offline. */
  @computed get isSilent(): boolean {
    return this.hasFailed || !netWorkStore.network.isNetConnected
  }
  /** Still waiting for the first answer. */
  @computed get isWaiting(): boolean {
    return this.card === unknownCard && !this.isSilent
  }
  @computed get isUsable(): boolean {
    return !this.lack
  }
  /** Why the card can't be used. */
  @computed get lack(): CardLack | 'unknown' | undefined {
    return this.card === unknownCard ? 'unknown' : findLack(this.card)
  }

  @action private setCard(card: CardRecord): void {
    this.card = card
    this.hasFailed = false
    this.options.onCard?.(card)
  }
  refresh = async (): Promise<void> => {
    if (!this.isAsking) await this.ask()
  }
  retry = (): Promise<void> => {
    runInAction(() => (this.hasFailed = false))
    return this.refresh()
  }
  private read(): Promise<CardRecord> {
    const { did, getThing } = this.options
    return askLinked(did, () => readCard(did, getThing()))
  }
  /** Reads the card's state. While the card is being formatted, asks again until it is ready. */
  private async ask(hasStartedFormatting = false): Promise<void> {
    const question = ++this.lastQuestion
    this.isAsking = true
    try {
      let card = await this.read()
      let awaitsReady = hasStartedFormatting
      for (let questions = 0; questions < maxQuestions && findLack(card); questions++) {
        if (question !== this.lastQuestion) return
        const isFormatting = card.state === cardStates.formatting
        awaitsReady ||= isFormatting
        if (!awaitsReady) break
        if (isFormatting && this.lack !== 'formatting') this.setCard(card)
        await CommonUtils.sleep(pause)
        card = await this.read()
      }
      if (question === this.lastQuestion) this.setCard(card)
    } catch (error) {
      LogUtil.warn('get device system info error1 :', nameFailure(error))
      if (question === this.lastQuestion) runInAction(() => (this.hasFailed = true))
    } finally {
      if (question === this.lastQuestion) this.isAsking = false
    }
  }

  /** Formats the card. True once it is ready again; tells the user when the camera refuses. */
  format = async (): Promise<boolean> => {
    const { did, getThing } = this.options
    const work = formatCard(did, getThing())
    await awaitChange(work)
    if (!(await work)) return false
    this.setCard({ status: I18n.t('SD_FORMATEING'), total: 0, free: 0, state: cardStates.formatting, errorText: true })
    await this.ask(true)
    return this.isUsable
  }
}
