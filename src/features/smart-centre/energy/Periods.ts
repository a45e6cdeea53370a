import { observable, runInAction } from 'mobx'
import type { EnergyData, EnergyQuery, PeriodType } from '../../../connectivity/http/requests/energy'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { queryDeviceConsumptionData } from '../core/energy'

interface Source<Page> {
  ask(type: PeriodType, back: number): Pick<EnergyQuery, 'summary' | 'compare'>
  read(data: EnergyData): Page
  /** Told of each answer about the group that is shown. */
  onData?(data: EnergyData): void
  /** The cloud has no answer: the group may be gone. */
  onRefusal(): void
}

/** What a group has used in months and weeks, loaded when somebody looks at them; then they stay. */
export class Periods<Page> {
  @observable accessor type: PeriodType = 'm'
  @observable accessor back = 0
  private readonly pages = observable.map<string, Page>({}, { deep: false })
  private readonly failed = observable.set<string>()
  private readonly loading = new Set<string>()
  private group = ''
  /** What was asked before a change of the group, or of its members, says nothing about it now. */
  private turn = 0

  constructor(private readonly source: Source<Page>) {}

  find(type: PeriodType, back: number): Page | undefined {
    return this.pages.get(`${type}${back}`)
  }
  get shown(): Page | undefined {
    return this.find(this.type, this.back)
  }
  get hasFailed(): boolean {
    return this.failed.has(`${this.type}${this.back}`)
  }

  /** Another group begins with this month. */
  async toggleGroup(group: string): Promise<void> {
    this.group = group
    this.turn++
    this.loading.clear()
    runInAction(() => {
      this.pages.clear()
      this.failed.clear()
    })
    await this.show('m', 0)
  }
  readonly show = async (type: PeriodType, back: number): Promise<void> => {
    runInAction(() => {
      this.type = type
      this.back = back
    })
    await this.load(type, back)
  }
  readonly retry = (): void => void this.load(this.type, this.back)

  private async load(type: PeriodType, back: number): Promise<void> {
    const { group, turn } = this
    const key = `${type}${back}`
    if (this.pages.has(key) || this.loading.has(key)) return
    this.loading.add(key)
    runInAction(() => this.failed.delete(key))
    try {
      const reply = await queryDeviceConsumptionData(group, this.source.ask(type, back))
      if (turn !== this.turn) return
      if (reply.error !== 0) this.source.onRefusal()
      if (reply.error !== 0 || !reply.data) throw reply
      const { data } = reply
      runInAction(() => this.pages.set(key, this.source.read(data)))
      this.source.onData?.(data)
    } catch (error) {
      LogUtil.warn('consumption ', nameFailure(error))
      if (turn === this.turn) runInAction(() => this.failed.add(key))
    } finally {
      if (turn === this.turn) this.loading.delete(key)
    }
  }
}
