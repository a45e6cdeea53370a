import { I18n } from '../../core/texts/I18n'
import { toNumber, toText } from '../../core/util/outside'
import type { TimeLineRecord } from '../../ui/lists/QXRecordTimeLine'
import type { OperateRecordTemplate, Params } from '../templates/template'
import { type PagerOptions, PagingUtil } from './PagingUtil'
import { type OperateRecord, readRequest } from './records'
import { getTriggerStrForAlarmHistory } from './triggers'

const alarms = { historyKey: 'alarmHistories' }

/** The history of a radar sensor. */
export class AlarmPagingUtil extends PagingUtil {
  constructor(options: PagerOptions) {
    super({ ...options, ...alarms })
  }
  override createResultItem(record: OperateRecord): TimeLineRecord {
    return { ...super.createResultItem(record), bottomText: I18n.t('RADAR_SOME_BODY_BOTTOM_TEXT') }
  }
}

/** The history of alarms from a radio hub's remotes. */
export class AlarmHistoryPagingUtil extends PagingUtil {
  constructor(options: PagerOptions) {
    super({ ...options, ...alarms })
  }
  override createResultItem(record: OperateRecord): TimeLineRecord {
    return { ...super.createResultItem(record), bottomText: I18n.t('ALARM_HAPPEN') }
  }
  protected get template(): OperateRecordTemplate | undefined {
    return this.thing?.template.detailTemplate.operateRecordTemplate
  }
}

/** `AlarmHistoryPagingUtil` with the cause of each alarm, in the words of the device's type. */
export class OperationAlarmHistoryPagingUtil extends AlarmHistoryPagingUtil {
  override createResultItem(record: OperateRecord): TimeLineRecord {
    return {
      ...super.createResultItem(record),
      rightText: getTriggerStrForAlarmHistory(record, this.template),
      bottomText: this.template?.getActionDescStr?.(record, this.thing) ?? '',
    }
  }
}

/** The `type` of a doorbell that was rung; others are alerts. */
const rang = 0
interface DoorbellOptions extends PagerOptions {
  /** The kind of remote, and the channels that its owner asks for. */
  customData: { type?: number } & Params
}
/** The history of a doorbell. No page uses it. */
export class OperationDoorbellAlarmHistoryPagingUtil extends AlarmHistoryPagingUtil {
  readonly customData: DoorbellOptions['customData']
  constructor({ customData, ...options }: DoorbellOptions) {
    super(options)
    this.customData = customData
  }
  override createResultItem(record: OperateRecord): TimeLineRecord {
    return {
      ...super.createResultItem(record),
      rightText: getTriggerStrForAlarmHistory(record, this.template),
      bottomText: I18n.t(this.customData.type === rang ? 'DOORBELL_RANG' : 'DOORBELL_ALERTED'),
    }
  }
}

interface SecurityOptions extends Omit<PagerOptions, 'getHistoryMethod'> {
  /** Asks for 15 records at a time. */
  getHistoryMethod(from: number): ReturnType<PagerOptions['getHistoryMethod']>
}
const describeAlarm = (mode: unknown, device: unknown): string =>
  I18n.t('AT_MODE_TRIGGER_WORNING')
    .replace('%s1', () => toText(mode) || '--')
    .replace('%s2', () => toText(device) || '--')

abstract class SecurityPagingUtil extends PagingUtil {
  override PAGE_SIZE = 15
  constructor({ getHistoryMethod, ...options }: SecurityOptions) {
    super({ ...alarms, ...options, getHistoryMethod: ({ fromTimeStamp }) => getHistoryMethod(fromTimeStamp) })
  }
}

/** The history of alarms in a security mode. */
export class SecurityLogsPagingUtil extends SecurityPagingUtil {
  override createResultItem({ ts, data }: OperateRecord): TimeLineRecord {
    return {
      UTC: toNumber(ts),
      rightIcon: null,
      rightText: '',
      bottomText: describeAlarm(data.defencesModeName, data.deviceName),
    }
  }
  override getFromTimeStamp({ ts }: OperateRecord, current: number): number {
    return Math.min(Number(ts) || current, current)
  }
}
/** The history of alarms that a wall panel has reported. */
export class MiravoProSecurityLogsPagingUtil extends SecurityPagingUtil {
  override createResultItem(record: OperateRecord): TimeLineRecord {
    const { defenceName, deviceName } = readRequest(record)
    return { ...super.createResultItem(record), bottomText: describeAlarm(defenceName, deviceName) }
  }
}
