import { computed, observable, observableRef, runInAction } from 'mobx'
import type { EnergyData, EnergyGroup, EnergyUse, RankedMeter } from '../../../connectivity/http/requests/energy'
import { isToday } from '../../../core/util/days'
import { now } from '../../../core/util/now'
import { isRecord, toList, toNumber, toRecord } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import { keepInHome, setGroupId, stayHere } from '../core/caches'
import { isAll, loadGroups, readTotals, writePeriod } from '../core/energy'
import { setGroupIdAndSyncToServer } from '../core/homeRecord'
import { smartCenterStore, type TotalKwh } from '../core/smartCenterStore'
import { Periods } from './Periods'

const rankingSize = 5

export interface Compared {
  current: EnergyUse
  before: EnergyUse
  ranking: readonly RankedMeter[]
}

/** Of a period without any use the cloud may say nothing at all. */
const readUse = (use: unknown): EnergyUse => {
  const { dayPower, totalPower } = toRecord(use)
  return { dayPower: toList(dayPower), totalPower: toNumber(totalPower) }
}

/** The group of meters that the page shows. Opened from the tab, the tab's card follows it. */
export class Consumption {
  @observable accessor groupId = ''
  @observable accessor hasFailed = false
  @observableRef accessor totals: TotalKwh | undefined = undefined
  readonly overview = new Periods<EnergyUse>({
    ask: (type, back) => ({ summary: { type, date: writePeriod(type, back) } }),
    read: ({ summary }) => readUse(summary),
    onData: (data) => this.takeTotals(data),
    onRefusal: () => this.readGroups(),
  })
  readonly compared = new Periods<Compared>({
    ask: (type, back) => ({
      compare: {
        type,
        rankingSize,
        currentDate: writePeriod(type, back),
        targetDate: writePeriod(type, back + 1),
      },
    }),
    read: ({ compare }) => ({
      current: readUse(compare?.currentDate),
      before: readUse(compare?.targetDate),
      ranking: toList<RankedMeter>(compare?.currentDate?.energyRanking)
        .filter(isRecord)
        .map((meter) => ({ ...meter, power: toNumber(meter.power) })),
    }),
    onRefusal: () => this.readGroups(),
  })

  private readonly isHere = stayHere()
  /** Whose use is shown. */
  private members: EnergyGroup['devices']
  /** Each day adds to the sums, and the first of a month begins new ones. */
  private shownAt = 0

  constructor(readonly fromSmartCenter: boolean) {}

  get groups(): readonly EnergyGroup[] {
    return smartCenterStore.home.groupData.groupList
  }
  @computed get group(): EnergyGroup | undefined {
    return this.groups.find(({ id }) => id === this.groupId)
  }

  /** From the tab it begins with the tab's group, else with all meters. */
  readonly begin = async (): Promise<void> => {
    runInAction(() => (this.hasFailed = false))
    const known = this.fromSmartCenter ? this.groups : []
    const groups = known.length ? known : await loadGroups().catch(() => [])
    const { groupId } = smartCenterStore.home.demPanel
    const chosen = this.fromSmartCenter ? groups.find(({ id }) => id === groupId) : undefined
    const first = chosen ?? groups.find(isAll)
    if (!first) return runInAction(() => void (this.hasFailed = true))
    if (this.fromSmartCenter && !chosen) void setGroupId(first.id)
    if (known.length) this.readGroups()
    await this.show(first.id)
  }
  /** The tab and the user's other phones follow the choice. */
  async choose(id: string): Promise<void> {
    if (id === this.groupId) return
    if (this.fromSmartCenter) void setGroupIdAndSyncToServer(id)
    await this.show(id)
  }
  /** Somebody comes to the page: groups may have been changed meanwhile, here or elsewhere, and what has failed is tried again. */
  readonly look = async (): Promise<void> => {
    if (!this.groupId) return this.begin()
    await this.follow()
    for (const periods of [this.overview, this.compared]) if (periods.hasFailed) periods.retry()
  }
  /** Others change them, too. */
  private readGroups(): void {
    void loadGroups().then(this.follow, () => undefined)
  }
  private readonly follow = async (): Promise<void> => {
    const { group } = this
    const all = this.groups.find(isAll)
    if (!all) return
    if (!group) await this.choose(all.id)
    else if (!isSame(group.devices, this.members) || !isToday(now(), this.shownAt)) await this.show(group.id)
  }
  private async show(id: string): Promise<void> {
    runInAction(() => {
      this.groupId = id
      const { demPanel, totalKwh } = smartCenterStore.home
      this.totals = this.fromSmartCenter && demPanel.groupId === id ? totalKwh : undefined
    })
    this.members = this.group?.devices
    this.shownAt = now()
    await Promise.all([this.overview.toggleGroup(id), this.compared.toggleGroup(id)])
  }

  private takeTotals({ total }: EnergyData): void {
    if (!total) return
    const totals = readTotals(total)
    runInAction(() => (this.totals = totals))
    const isOnTab = this.groupId === smartCenterStore.home.demPanel.groupId
    if (this.fromSmartCenter && this.isHere() && isOnTab) void keepInHome({ totalKwh: totals })
  }
}
