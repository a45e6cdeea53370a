import { computed, observable, observableRef, runInAction } from 'mobx'
import { readWithList } from '../../../connectivity/http/failure'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { isRecord, toList, toNumbers } from '../../../core/util/outside'
import { awaitChange } from '../../../things/changes/awaitChange'
import { isSame } from '../../../things/changes/mergeEdits'
import { type Stored, stored, tellCloudFailure } from '../../../things/changes/stored'
import { findCurrent, toCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import {
  type CloudTimers,
  findTimers,
  getCloudTimerList,
  getListZone,
  postCloudTimerList,
  setCloudTimerEnable,
  type Zone,
} from '../../../things/timers/cloudTimers'
import { refusePlan } from '../../../things/timers/PlanPage'
import { toast } from '../../../ui/toasts/ToastUtil'
import { areCrossed, type Change } from '../autoControl/AutoMode'
import { confirmInchingOff } from '../autoControl/inching'
import { isQuantity } from '../autoControl/limits'
import { type CloudTimerPeriod, type Feature, maxPeriods, toPhoneTime } from './periods'
import { TEMPERATURE_HUMIDITY_PROTOCOL } from './protocol'

/** The cloud's list, in the time zone that it was written in. */
interface Periods {
  enable: boolean
  timers: readonly CloudTimerPeriod[]
  zone: Zone
}
/** Applies a change to the newest list, and returns the body of the request that stores it. */
type GetBody = (list: readonly CloudTimerPeriod[], zone: Zone) => Params

const isReadable = (period: CloudTimerPeriod): boolean =>
  isRecord(period) && (!period.startDo || isQuantity(period.startDo.deviceType))
/** Whether a period has crossed limits that weren't there before: two phones may have changed one limit each. */
const hasNewCrossed = (next: Periods, fresh: Periods): boolean =>
  next.timers.some(
    (period) =>
      period?.startDo &&
      areCrossed(period.startDo) &&
      !fresh.timers.some((one) => isSame(one?.startDo, period.startDo)),
  )
const readPeriods = (data: CloudTimers): Periods => ({
  enable: data.enable === true,
  timers: toList<CloudTimerPeriod>(data.spanInfo?.timers).map((period) =>
    isRecord(period) ? { ...period, days: toNumbers(period.days) } : period,
  ),
  zone: getListZone(data),
})

/**
 * The periods of the week in which a device switches by temperature or humidity. All pages of it share one list, as long as
 * the device is in the home.
 */
export class PeriodList {
  @observableRef private accessor record: Periods | undefined
  @observable accessor hasFailed = false
  private readonly stored: Stored<Periods | undefined>

  constructor(
    private readonly thing: Thing,
    readonly feature: Feature,
  ) {
    const { deviceid } = thing
    this.stored = stored<Periods | undefined>({
      key: `periods ${deviceid} ${feature}`,
      getKnown: () => this.record,
      read: async (isChange) => {
        const mayBeEmpty = !isChange || !this.record?.timers.length
        return readPeriods(await readWithList(() => getCloudTimerList(deviceid, feature), findTimers, mayBeEmpty))
      },
      async write(next, fresh) {
        if (next.enable !== fresh.enable) return setCloudTimerEnable({ deviceid, feature, enable: next.enable })
        const { timers, zone } = next
        const reply = await postCloudTimerList({ deviceid, feature, type: 'week', spanInfo: { timers }, ...zone })
        // adding the first period also turns the list on, which only the answer says
        if (Array.isArray(reply.data?.spanInfo?.timers)) Object.assign(next, readPeriods({ ...zone, ...reply.data }))
        return reply
      },
      check: (next, fresh) => refusePlan(thing) ?? (hasNewCrossed(next!, fresh!) ? 'first_larger_second' : undefined),
      show: (record) => runInAction(() => (this.record = record)),
    })
  }
  /** The list that all pages of a device share. */
  static of(thing: Thing, feature: Feature): PeriodList {
    const state = stateOf(toCurrent(thing), TEMPERATURE_HUMIDITY_PROTOCOL) ?? thing
    const lists = sharedLists.get(state) ?? {}
    sharedLists.set(state, lists)
    return (lists[feature] ??= new PeriodList(thing, feature))
  }
  /** The device's state. It is looked up each time, because a reload of the home makes a new one. */
  get protocol(): TEMPERATURE_HUMIDITY_PROTOCOL | undefined {
    return stateOf(findCurrent(this.thing) ?? this.thing, TEMPERATURE_HUMIDITY_PROTOCOL)
  }
  /** The periods in the phone's time zone. Unreadable ones are missing here, but stay in the cloud's list. */
  @computed get effectiveTimeList(): readonly CloudTimerPeriod[] {
    const { timers = [], zone } = this.record ?? {}
    return timers.filter(isReadable).map((period) => toPhoneTime(period, zone!))
  }
  get enableFlag(): boolean {
    return this.record?.enable ?? false
  }
  get isKnown(): boolean {
    return this.record !== undefined
  }

  /** Loads the list. A first failure shows a message; after that, the page itself says that loading has failed. */
  readonly load = async (): Promise<void> => {
    const failure = await this.stored.refresh!().then(
      () => undefined,
      (error: unknown) => error,
    )
    if (failure && !this.isKnown && !this.hasFailed) tellCloudFailure(failure)
    runInAction(() => (this.hasFailed = Boolean(failure)))
  }

  /** Whether another period can be added; shows a message if not. */
  mayAdd(): boolean {
    const isFull = (this.record?.timers.length ?? 0) >= maxPeriods
    if (isFull) toast('CAN_ADD_LIMIT')
    return !isFull
  }
  /**
   * Makes one change in the newest list of the cloud, which `getBody` writes; true when the cloud has accepted it. Before the
   * first period is added, the user is asked to end "inching", by which the device switches back after a set time.
   */
  async change(kind: Change, tid: string | undefined, getBody: GetBody): Promise<boolean> {
    const isInching = !this.effectiveTimeList.length && this.protocol?.pulse === 'on'
    if (!(await confirmInchingOff(isInching, () => OperatorUtils.handle(this.thing, { pulse: 'off' })))) return false
    const isIn = ({ timers }: Periods) => timers.some((one) => one?.tid === tid)
    const change = this.stored.change(
      (fresh) =>
        kind === 'delete' && !isIn(fresh)
          ? fresh
          : { ...fresh, timers: getBody(fresh.timers, fresh.zone)['spanInfo'].timers },
      (fresh) => {
        if (kind === 'edit' && !isIn(fresh)) return 'AUTO_CTL_CHANGED'
        return kind === 'add' && !isIn(fresh) && fresh.timers.length >= maxPeriods ? 'CAN_ADD_LIMIT' : undefined
      },
    )
    return awaitChange(change)
  }
  setEnable(enable: boolean): Promise<boolean> {
    return this.stored.change((fresh) => ({ ...fresh, enable }))
  }
}

/** The lists of all devices, by the device's state object, which survives a reload of the home. */
const sharedLists = new WeakMap<object, Partial<Record<Feature, PeriodList>>>()
