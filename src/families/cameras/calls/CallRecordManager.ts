import { action, observable, observableRef } from 'mobx'
import { LogUtil } from '../../../core/log/LogUtil'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { now } from '../../../core/util/now'
import { isRecord, toList } from '../../../core/util/outside'

/** How a call ended: answered, reached but not answered, or never reached the tablet. */
export const CallRecordType = {
  OUTGOING: 'OUTGOING',
  OUTGOING_NOT_CONNECTED: 'OUTGOING_NOT_CONNECTED',
  OUTGOGING_FAILED: 'OUTGOGING_FAILED',
} as const
export type CallRecordType = (typeof CallRecordType)[keyof typeof CallRecordType]

/** A call to a tablet, as the phone stores it. */
export interface CallRecord {
  type: CallRecordType
  /** How long an answered call took, in whole seconds. */
  duration: number
  /** When it was made, in ms. */
  trigTime: number
  /** The tablet's id. A call without it is listed for every tablet. */
  deviceid?: string
}
const week = 604_800_000
const readRecords = (stored: unknown) => toList<CallRecord>(stored).filter(isRecord) as unknown as readonly CallRecord[]
const isRecent = ({ trigTime }: CallRecord): boolean => now() - trigTime < week

/** The calls of the last week, the newest first. Kept on this phone for all accounts. */
export class CallRecordManager {
  private static instance?: CallRecordManager
  static getInstance(): CallRecordManager {
    return (CallRecordManager.instance ??= new CallRecordManager())
  }

  /** All stored calls. `getRecords` leaves out those that are older than a week. */
  @observableRef accessor records: readonly CallRecord[] = []
  /** True once the stored calls are read. */
  @observable accessor isLoaded = false
  private readonly loading = DataStorageUtils.get<unknown>(StorageKeys.CALL_RECORD).then((stored) =>
    this.setRecords(readRecords(stored)),
  )
  @action private setRecords(records: readonly CallRecord[]): void {
    this.records = records
    this.isLoaded = true
  }

  /** Empties the list, when the phone's storage is wiped. */
  async forget(): Promise<void> {
    await this.loading
    this.setRecords([])
  }

  getRecords = (): readonly CallRecord[] => this.records.filter(isRecent)

  /** Adds a call to the list, or updates it if it is there already. */
  async saveCallRecord(call: {
    recordType: CallRecordType
    callTimestamp: number
    callDuration: number
    deviceid: string
  }): Promise<void> {
    const { recordType: type, callTimestamp: trigTime, callDuration: duration, deviceid } = call
    LogUtil.info('CallRecordManager ', type, ' ', trigTime, ' ', duration, ' ', deviceid)
    await this.loading // keeps calls that are stored already
    const isOther = (one: CallRecord) => one.trigTime !== trigTime || one.deviceid !== deviceid
    const addCall = (records: readonly CallRecord[]): readonly CallRecord[] => [
      { type, duration, trigTime, deviceid },
      ...records.filter((one) => isRecent(one) && isOther(one)),
    ]
    this.setRecords(addCall(this.records))
    void DataStorageUtils.change(StorageKeys.CALL_RECORD, (stored) => addCall(readRecords(stored)))
  }
}
