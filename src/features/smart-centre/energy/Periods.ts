import { observable, runInAction } from 'mobx'
import type { EnergyData, EnergyQuery, PeriodType } from '../../../connectivity/http/requests/energy'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { queryDeviceConsumptionData } from '../core/energy'

/** Where the content of the periods comes from: what to ask the cloud, and what to do with its answer. */
interface Source<Page> {
  /** What to ask the cloud for this period. */
  ask(type: PeriodType, back: number): Pick<EnergyQuery, 'summary' | 'compare'>
  /** Picks the period's content from the answer. */
  read(data: EnergyData): Page
  /** Called with each answer for the group on screen. */
  onData?(data: EnergyData): void
  /** Called when the cloud refuses: the group may have been deleted. */
  onRefusal(): void
}

/**
 * The consumption of a group by month and week. Each period is loaded when the user opens it, and then kept. `Page` is what
 * is shown of a period.
 */
export class Periods<Page> {
  @observable accessor type: PeriodType = 'm'
  /** How many periods back from the present one. */
  @observable accessor back = 0
  private readonly pages = observable.map<string, Page>({}, { deep: false })
  private readonly failed = observable.set<string>()
  private readonly loading = new Set<string>()
  /** Empty until the page has chosen a group. Nothing is loaded before. */
  private group = ''
  /** Counts changes of the group or its members: answers to earlier requests are dropped. */
  private groupVersion = 0

  constructor(private readonly source: Source<Page>) {}

  /** The content of a period; undefined until it has loaded. */
  find(type: PeriodType, back: number): Page | undefined {
    return this.pages.get(`${type}${back}`)
  }
  get shown(): Page | undefined {
    return this.find(this.type, this.back)
  }
  get hasFailed(): boolean {
    return this.failed.has(`${this.type}${this.back}`)
  }

  /** Shows a group, beginning with this month. */
  async toggleGroup(group: string): Promise<void> {
    this.group = group
    this.groupVersion++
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
    const { group, groupVersion } = this
    const key = `${type}${back}`
    if (!group || this.pages.has(key) || this.loading.has(key)) return
    this.loading.add(key)
    runInAction(() => this.failed.delete(key))
    try {
      const reply = await queryDeviceConsumptionData(group, this.source.ask(type, back))
      if (groupVersion !== this.groupVersion) return
      if (reply.error !== 0) this.source.onRefusal()
      if (reply.error !== 0 || !reply.data) throw reply
      const { data } = reply
      runInAction(() => this.pages.set(key, this.source.read(data)))
      this.source.onData?.(data)
    } catch (error) {
      LogUtil.warn('consumption ', nameFailure(error))
      if (groupVersion === this.groupVersion) runInAction(() => this.failed.add(key))
    } finally {
      if (groupVersion === this.groupVersion) this.loading.delete(key)
    }
  }
}
