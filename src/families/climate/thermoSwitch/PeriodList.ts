import { action, observable, observableRef, runInAction } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { awaitChange } from '../../../things/changes/awaitChange'
import { changeRecord } from '../../../things/changes/changeRecord'
import { findCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import {
  type CloudTimers,
  getCloudTimerList,
  getListZone,
  postCloudTimerList,
  setCloudTimerEnable,
  type Zone,
} from '../../../things/timers/cloudTimers'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { Change } from '../autoControl/AutoMode'
import { passInching } from '../autoControl/inching'
import { type CloudTimerPeriod, type Feature, mostPeriods, toPhoneTime } from './periods'
import { TEMPERATURE_HUMIDITY_PROTOCOL } from './protocol'

type GetBody = (list: CloudTimerPeriod[], zone: Zone) => Params
type Protocol = TEMPERATURE_HUMIDITY_PROTOCOL
const getTimers = (data?: CloudTimers) => toList<CloudTimerPeriod>(data?.spanInfo?.timers)

/** The periods of one device, as the cloud has last told them, by the phone's clock. */
export class PeriodList {
  @observableRef accessor effectiveTimeList: readonly CloudTimerPeriod[] = []
  @observable accessor enableFlag = false
  @observable accessor state: 'loading' | 'failed' | 'known' = 'loading'

  constructor(
    private readonly thing: Thing,
    readonly feature: Feature,
  ) {}
  /** A reload of the home may have made a new one, or one that nobody can read. */
  get protocol(): Protocol {
    return stateOf(findCurrent(this.thing), TEMPERATURE_HUMIDITY_PROTOCOL) ?? (this.thing.protocol as Protocol)
  }

  @action private adopt(data?: CloudTimers): void {
    this.enableFlag = data?.enable ?? false
    this.effectiveTimeList = getTimers(data).map((period) => toPhoneTime(period, getListZone(data)))
    this.state = 'known'
  }
  private read(): Promise<Result<CloudTimers>> {
    const [deviceid, feature] = this.protocol.getCloudTimerListParams(this.thing.deviceid, this.feature)
    return getCloudTimerList(deviceid, feature)
  }
  async load(): Promise<void> {
    runInAction(() => (this.state = 'loading'))
    const { apikey } = currentUserStore
    const result = await this.read().catch((error: unknown) => error as Result<CloudTimers>)
    if (apikey !== currentUserStore.apikey) return
    if (result?.error === 0) return this.adopt(result.data)
    runInAction(() => (this.state = 'failed'))
    HttpErrorCodes.interceptorWithV2(result)
  }

  /** Tells why another period can't be added. */
  mayAdd(): boolean {
    const isFull = this.effectiveTimeList.length >= mostPeriods
    if (isFull) ToastUtil.showToast(I18n.t('CAN_ADD_LIMIT'))
    return !isFull
  }
  /**
   * Writes the list as it is in the cloud now, with this one change; true when the cloud has taken it. `getBody` gets that
   * list and its clock. The first period ends inching, which the user is asked about.
   */
  async change(kind: Change, tid: string | undefined, getBody: GetBody): Promise<boolean> {
    const isInching = !this.effectiveTimeList.length && this.protocol.pulse === 'on'
    if (!(await passInching(isInching, () => OperatorUtils.handle(this.thing, { pulse: 'off' })))) return false
    return awaitChange(this.write(kind, tid, getBody))
  }
  private async write(kind: Change, tid: string | undefined, getBody: GetBody): Promise<boolean> {
    const { deviceid } = this.thing
    let refusal: 'AUTO_CTL_CHANGED' | 'CAN_ADD_LIMIT' | undefined
    const result = await changeRecord<Params, Result<CloudTimers>>({
      key: `periods ${deviceid} ${this.feature}`,
      read: () => this.read(),
      change: ({ data }) => {
        const list = getTimers(data as CloudTimers)
        const isThere = list.some((one) => one.tid === tid)
        if (kind === 'edit' && !isThere) refusal = 'AUTO_CTL_CHANGED'
        if (kind === 'add' && !isThere && list.length >= mostPeriods) refusal = 'CAN_ADD_LIMIT'
        return refusal || (kind === 'delete' && !isThere) ? undefined : getBody(list, getListZone(data))
      },
      write: (body) => postCloudTimerList(body),
    })
    if (result.failed === 'signedOut') return false
    if (result.error) HttpErrorCodes.interceptorWithV2(result.error)
    if (refusal) ToastUtil.showToast(I18n.t(refusal))
    if (result.reply?.error === 0) this.adopt({ ...result.record, ...result.reply.data })
    else if (!result.error) this.adopt(result.record?.['data'])
    return !result.error && !refusal
  }
  async setEnable(enable: boolean): Promise<void> {
    const params = this.protocol.setCloudTimerEnableParams(this.thing.deviceid, enable, this.feature)
    const result = await setCloudTimerEnable(params).catch((error: unknown) => error as Result)
    if (result?.error === 0) runInAction(() => (this.enableFlag = enable))
    else HttpErrorCodes.interceptorWithV2(result)
  }
}
