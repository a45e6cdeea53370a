import dayjs, { type Dayjs } from 'dayjs'
import { runInAction } from 'mobx'
import {
  type EnergyData,
  type EnergyGroup,
  type EnergyQuery,
  energyRequests,
  type PeriodType,
} from '../../../connectivity/http/requests/energy'
import { type Result, sendWhole } from '../../../connectivity/http/request'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { isRecord, readNumber, toList, toNumber, toText } from '../../../core/util/outside'
import { showAndSave, setGroupId, createHomeCheck } from './caches'
import { smartCenterStore, type TotalKwh } from './smartCenterStore'

// The consumption of the user's meters. Weeks begin on Sunday.

const startOfWeek = (time: Dayjs): Dayjs => time.startOf('day').subtract(time.day(), 'day')
/** The beginning of a month or week, so many back from the present one. */
export function startOf(type: PeriodType, back: number): Dayjs {
  const time = dayjs(now())
  return type === 'm' ? time.startOf('month').subtract(back, 'month') : startOfWeek(time).subtract(back, 'week')
}
/** The first day of a month or week, in the form that the cloud needs: "20260301". */
export const writePeriod = (type: PeriodType, back: number): string => startOf(type, back).format('YYYYMMDD')

/** Which consumption to read: that of one period, or of two to compare. */
type Question = Pick<EnergyQuery, 'summary' | 'compare'>
/** Reads the consumption of a group of meters. The answer always has the sums of this week and this month. */
export function queryDeviceConsumptionData(id: string, question: Question): Promise<Result<EnergyData>> {
  const total = { weekDate: writePeriod('w', 0), monthDate: writePeriod('m', 0), energyDevice: 'count' } as const
  return sendWhole(energyRequests.query, { id, ...question, total }).then(({ json }) => json)
}
/** `isEmpty`: the group has no meters. */
export const readTotals = ({ week, month, energyDevice }: NonNullable<EnergyData['total']>): TotalKwh => ({
  weekKwh: toNumber(week?.totalPower),
  weekDate: writePeriod('w', 0),
  monthKwh: toNumber(month?.totalPower),
  monthDate: writePeriod('m', 0),
  isEmpty: readNumber(energyDevice?.count) === 0,
})
/** The sums that the tab shows, without those that the phone has saved in an earlier week or month. */
export function getTotals(): TotalKwh | undefined {
  const { totalKwh: total } = smartCenterStore.home
  return (
    total && {
      ...total,
      weekKwh: total.weekDate === writePeriod('w', 0) ? total.weekKwh : undefined,
      monthKwh: total.monthDate === writePeriod('m', 0) ? total.monthKwh : undefined,
    }
  )
}

/** Whether this is the group of all meters, which has no name in the cloud. */
export const isAll = ({ name, devices }: EnergyGroup): boolean => name === undefined && devices === undefined
export const getGroupName = (group: EnergyGroup): string =>
  isAll(group) ? I18n.t('DEVICE_CONSUMPTION_ALL') : toText(group.name)

/** Loads the user's groups, which are the same in every home. Throws the failure. */
export async function loadGroups(): Promise<readonly EnergyGroup[]> {
  const { userId } = currentUserStore
  const { json, headers } = await sendWhole(energyRequests.groups, {})
  if (json.error !== 0) throw json
  const groupList = toList<EnergyGroup>(json.data).filter(isRecord)
  if (!groupList.some(isAll)) throw new Error('no group of all meters')
  const limit = Number.parseInt(headers.get('x-qx-group-limit') ?? '', 10)
  const groupLimit = Number.isNaN(limit) ? smartCenterStore.home.groupData.groupLimit : limit
  if (userId === currentUserStore.userId) await showAndSave({ groupData: { groupList, groupLimit } })
  return groupList
}

/** Loads the groups and the sums of the chosen one. If that was deleted, all meters are chosen. */
export async function requestGroupData(): Promise<void> {
  const isHere = createHomeCheck()
  try {
    const groups = await loadGroups()
    if (!isHere()) return
    const { groupId } = smartCenterStore.home.demPanel
    const next = groups.find(({ id }) => id === groupId) ?? groups.find(isAll)!
    if (next.id !== groupId) await setGroupId(next.id)
    await refreshConsumptionData()
    runInAction(() => (smartCenterStore.refreshEnergyUsageGroupData = false))
  } catch (error) {
    LogUtil.warn('requestGroupData error ', nameFailure(error))
  }
}

/** Reads this week's and this month's consumption for the tab. */
async function refreshConsumptionData(): Promise<void> {
  const isHere = createHomeCheck()
  const { groupId } = smartCenterStore.home.demPanel
  if (!groupId) return
  const reply = await queryDeviceConsumptionData(groupId, { summary: { type: 'm', date: writePeriod('m', 0) } })
  const isWanted = isHere() && groupId === smartCenterStore.home.demPanel.groupId
  if (reply.error === 0 && reply.data?.total && isWanted) await showAndSave({ totalKwh: readTotals(reply.data.total) })
}
