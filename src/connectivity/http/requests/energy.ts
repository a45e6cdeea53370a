import { request } from '../request'

/** A meter in a group. */
export interface EnergyMember {
  /** The id of the meter's consumption record, which the groups name in place of the device. */
  recordId: string
  uiid: number
}
/** A group of meters whose consumption is added up. The group without name and devices is that of all meters. */
export interface EnergyGroup {
  id: string
  name?: string
  devices?: EnergyMember[]
  /** Warns above so many kWh. */
  alarm?: { switch?: boolean; weekVal?: number; monthVal?: number }
}
/** "m" is a month, "w" a week. A period is named by its first day: "20240301". */
export type PeriodType = 'm' | 'w'
/** Asks for a group's consumption: the present week and month, the days of one period, and another one to compare. */
export interface EnergyQuery {
  id: string
  total: { weekDate: string; monthDate: string; energyDevice: 'count' }
  summary?: { type: PeriodType; date: string }
  compare?: { type: PeriodType; rankingSize: number; currentDate: string; targetDate: string }
}

/** kWh, for each day and together. */
export interface EnergyUse {
  dayPower?: number[]
  totalPower?: number
}
export interface RankedMeter {
  deviceid: string
  name: string
  familyName: string
  power: number
  /** Of a meter with several channels. */
  outlet?: number
}
export interface EnergyData {
  summary?: EnergyUse
  compare?: { currentDate?: EnergyUse & { energyRanking?: RankedMeter[] }; targetDate?: EnergyUse }
  total?: { week?: EnergyUse; month?: EnergyUse; energyDevice?: { count?: number } }
}

/** A home with its meters, which can be added to groups. */
export interface MeterHome {
  familyId: string
  familyName: string
  devices: (EnergyMember & { deviceid: string; name: string; online: boolean })[]
}

/** Requests about energy consumption, and about groups of meters. */
export const energyRequests = {
  groups: request<object, EnergyGroup[]>({ method: 'GET', path: 'DEVICE_CONSUMPTION_GROUP', bare: true }),
  create: request<Omit<EnergyGroup, 'id'>, { id?: string }>({
    method: 'POST',
    path: 'DEVICE_CONSUMPTION_GROUP',
    bare: true,
  }),
  change: request<EnergyGroup>({ method: 'PUT', path: 'DEVICE_CONSUMPTION_GROUP', bare: true }),
  remove: request<{ id: string }>({ method: 'DELETE', path: 'DEVICE_CONSUMPTION_GROUP', bare: true }),
  query: request<EnergyQuery, EnergyData>({ method: 'POST', path: 'DEVICE_CONSUMPTION_QUERY', bare: true }),
  meters: request<object, MeterHome[]>({ method: 'GET', path: 'DEVICE_CONSUMPTION_QUERY_DEVICES', bare: true }),
}
