import { computed, observable, observableRef, runInAction } from 'mobx'
import type { EnergyData, EnergyGroup, EnergyUse, RankedMeter } from '../../../connectivity/http/requests/energy'
import { isToday } from '../../../core/util/days'
import { now } from '../../../core/util/now'
import { isRecord, toList, toNumber, toRecord } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import { showAndSave, setGroupId, createHomeCheck } from '../core/caches'
import { getTotals, isAll, loadGroups, readTotals, writePeriod } from '../core/energy'
import { setGroupIdAndSyncToServer } from '../core/homeRecord'
import { smartCenterStore, type TotalKwh } from '../core/smartCenterStore'
import { Periods } from './Periods'

const rankingSize = 5

/** The consumption of a period, that of the period before, and the meters that have used most. */
export interface Compared {
  current: EnergyUse
  before: EnergyUse
  ranking: readonly RankedMeter[]
}

/** Reads the consumption of a period. The cloud may leave it out if there was none, and write numbers as text. */
const readUse = (use: unknown): EnergyUse => {
  const { dayPower, totalPower } = toRecord(use)
  return { dayPower: toList(dayPower).map((power) => toNumber(power)), totalPower: toNumber(totalPower) }
}

/** The energy of one group of meters, for its page. If that was opened from the tab "Smart", the tab follows. */
export class Consumption {
  @observable accessor groupId = ''
  /** When the group was loaded. On another day it is loaded again. With each load the charts start anew. */
  @observable accessor shownAt = 0
  @observable accessor hasFailed = false
  @observableRef accessor totals: TotalKwh | undefined = undefined
  /** The consumption by month and week. */
  readonly overview = new Periods<EnergyUse>({
    ask: (type, back) => ({ summary: { type, date: writePeriod(type, back) } }),
    read: ({ summary }) => readUse(summary),
    onData: (data) => this.showTotals(data),
    onRefusal: () => this.readGroups(),
  })
  /** Each month and week beside the one before it, with the meters that have used most. */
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

  /** Whether the home and user are still the same as when the page was opened. */
  private readonly isHere = createHomeCheck()
  /** The members of the group when it was loaded. */
  private members: EnergyGroup['devices']

  constructor(readonly fromSmartCenter: boolean) {}

  get groups(): readonly EnergyGroup[] {
    return smartCenterStore.home.groupData.groupList
  }
  @computed get group(): EnergyGroup | undefined {
    return this.groups.find(({ id }) => id === this.groupId)
  }

  /** Shows the first group: the tab's if the page was opened from there, otherwise all meters. */
  readonly openFirst = async (): Promise<void> => {
    runInAction(() => (this.hasFailed = false))
    const known = this.fromSmartCenter ? this.groups : []
    const groups = known.length ? known : await loadGroups().catch(() => [])
    if (this.groupId) return // the user has chosen one meanwhile
    const { groupId } = smartCenterStore.home.demPanel
    const chosen = this.fromSmartCenter ? groups.find(({ id }) => id === groupId) : undefined
    const first = chosen ?? groups.find(isAll)
    if (!first) return runInAction(() => void (this.hasFailed = true))
    if (this.fromSmartCenter && !chosen && this.isHere()) void setGroupId(first.id)
    if (known.length) this.readGroups()
    await this.show(first.id)
  }
  /** Shows another group. The tab and the user's other phones follow. */
  async choose(id: string): Promise<void> {
    if (id === this.groupId) return
    if (this.fromSmartCenter) void setGroupIdAndSyncToServer(id)
    await this.show(id)
  }
  /** Call it when the page comes to the front: reads changes of the groups, and repeats failed requests. */
  readonly refreshIfOld = async (): Promise<void> => {
    if (!this.groupId) return this.openFirst()
    await this.refreshShownGroup()
    for (const periods of [this.overview, this.compared]) if (periods.hasFailed) periods.retry()
  }
  /** Reads the groups again, as other phones may have changed them. */
  private readGroups(): void {
    void loadGroups().then(this.refreshShownGroup, () => undefined)
  }
  /** Shows the group anew if its members or the day have changed, and all meters if the group was deleted. */
  private readonly refreshShownGroup = async (): Promise<void> => {
    const { group } = this
    const all = this.groups.find(isAll)
    if (!all) return
    if (!group) await this.choose(all.id)
    else if (!isSame(group.devices, this.members) || !isToday(now(), this.shownAt)) await this.show(group.id)
  }
  /** Shows this group, and loads its consumption. */
  private async show(id: string): Promise<void> {
    runInAction(() => {
      this.groupId = id
      this.shownAt = now()
      this.totals = this.fromSmartCenter && smartCenterStore.home.demPanel.groupId === id ? getTotals() : undefined
    })
    this.members = this.group?.devices
    await Promise.all([this.overview.toggleGroup(id), this.compared.toggleGroup(id)])
  }

  private showTotals({ total }: EnergyData): void {
    if (!total) return
    const totals = readTotals(total)
    runInAction(() => (this.totals = totals))
    const isOnTab = this.groupId === smartCenterStore.home.demPanel.groupId
    if (this.fromSmartCenter && this.isHere() && isOnTab) void showAndSave({ totalKwh: totals })
  }
}
