import { action, observable, observableRef } from 'mobx'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Thing } from '../../../things/model/Thing'
import { type DayId, dayIds } from '../programs/days'
import { isSameScheduleNode, type ScheduleMap, type ScheduleNode, sortNodes } from './model'
import type { THERMOSTAT_7017_PROTOCOL } from './protocol'

type IconIds = Partial<Record<DayId, (string | undefined)[]>>
const copy = (nodes: readonly ScheduleNode[]): ScheduleNode[] =>
  nodes.map((node) => ({ ...node, time: { ...node.time } }))

/** A valve's week while it is edited. What the valve says meanwhile doesn't touch it. */
export class WeekDraft {
  /** Days that can't be read are missing. */
  @observableRef accessor days: Partial<ScheduleMap> = {}
  @observable accessor isModified = false

  private readonly icons: IconIds

  constructor({ tags }: Thing, protocol: THERMOSTAT_7017_PROTOCOL) {
    this.icons = tags.scheduleIconIds
    this.takeMissing(protocol)
  }
  /** A day that the valve tells late is taken in; those that stand here stay as they are. */
  @action takeMissing(protocol: THERMOSTAT_7017_PROTOCOL): void {
    for (const day of dayIds.filter((id) => !this.days[id])) {
      const nodes = protocol.stringToSchedule(protocol[day])
      const addIcon = (node: ScheduleNode, place: number) => ({
        ...node,
        iconId: this.icons[day]?.[place] || undefined,
      })
      if (nodes) this.days = { ...this.days, [day]: nodes.map(addIcon) }
      else LogUtil.warn('SmartSchedulerScreen ', 'unreadable ', day)
    }
  }
  getNodes(day: DayId): readonly ScheduleNode[] | undefined {
    return this.days[day]
  }
  @action private setDay(day: DayId, nodes: readonly ScheduleNode[]): void {
    this.days = { ...this.days, [day]: sortNodes(nodes) }
    this.isModified = true
  }
  /** False when another node stands at the same time. */
  put(day: DayId, next: ScheduleNode, old?: ScheduleNode): boolean {
    const rest = (this.days[day] ?? []).filter((node) => !isSameScheduleNode(node, old))
    if (rest.some((node) => isSameScheduleNode(node, next))) return false
    this.setDay(day, [...rest, next])
    return true
  }
  remove(day: DayId, old: ScheduleNode): void {
    this.setDay(
      day,
      this.days[day]!.filter((node) => !isSameScheduleNode(node, old)),
    )
  }
  copyDay(day: DayId, others: readonly DayId[]): void {
    for (const other of others) this.setDay(other, copy(this.days[day]!))
  }
  /** The whole week; nothing while a day is missing, for the valve would lose it. */
  getMap(): ScheduleMap | undefined {
    if (dayIds.some((day) => !this.days[day])) return undefined
    return Object.fromEntries(dayIds.map((day) => [day, copy(this.days[day]!)])) as ScheduleMap
  }

  /** The pictures are kept beside a valve. Without them the week still holds, so a failure is only noted. */
  readonly saveDeviceScheduleIconIds = async (thing: Thing): Promise<void> => {
    const scheduleIconIds = Object.fromEntries(
      dayIds.map((day) => [day, (this.days[day] ?? []).map(({ iconId = '' }) => iconId)]),
    )
    const { error } = await ThingHttp.saveTags(thing, { scheduleIconIds })
    if (error === 0) thing.tags.setScheduleIconIds(scheduleIconIds)
    else LogUtil.warn('SmartSchedulerScreen ', 'pictures ', error)
  }
}
