import { nameFailure } from '../../../connectivity/http/failure'
import { request, type RequestDescription, send } from '../../../connectivity/http/request'
import { ERROR_CODE_APP_MAP } from '../../../core/errors/codes'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import { isRecord, toList, toRecord, toText } from '../../../core/util/outside'
import type { RhythmSetting } from './scene'

/** A named group of lights for shows, which all phones of the user share. */
export interface RhythmGroup {
  id: string
  name: string
  /** Missing in an incomplete answer; that doesn't mean an empty list. */
  deviceList?: { deviceid: string }[]
}
/** What the cloud stores about the user's light shows. */
interface ConsoleInfo {
  /** The stored settings, which `readSetting` reads; undefined for users who have never changed a setting. */
  settings?: unknown
  rhythmGroupInfo?: RhythmGroup | undefined
}
/** Reads a group; it needs an id, while lamps and name may be missing. */
function readGroup(group: unknown): RhythmGroup | undefined {
  const { id, name, deviceList, ...others } = toRecord(group)
  if (!id) return undefined
  const isLamp = (one: unknown) => isRecord(one) && Boolean(one['deviceid'])
  const lamps = Array.isArray(deviceList) && { deviceList: deviceList.filter(isLamp) }
  return { ...others, id, name: toText(name), ...lamps }
}
const readGroups = (groups: unknown): RhythmGroup[] => toList(groups).flatMap((group) => readGroup(group) ?? [])

const groups = { path: 'RHYTHM_GROUP', bare: true } as const
const requests = {
  readConsole: request<object, Record<keyof ConsoleInfo, unknown>>({
    method: 'GET',
    path: 'RHYTHM_CONSOLE',
    bare: true,
  }),
  chooseGroup: request<{ groupid: string }>({ method: 'POST', path: 'RHYTHM_CONSOLE', bare: true }),
  editSetting: request<Partial<RhythmSetting>>({ method: 'POST', path: 'RHYTHM_SETTING', bare: true }),
  readGroups: request<object, { groups: unknown }>({ method: 'GET', ...groups }),
  addGroup: request<Omit<RhythmGroup, 'id'>, RhythmGroup>({ method: 'POST', ...groups }),
  editGroup: request<Partial<RhythmGroup>>({ method: 'PUT', ...groups }),
  deleteGroup: request<{ id: string }>({ method: 'DELETE', ...groups }),
}

/** Sends a request. If the cloud can't be reached, this returns an error instead of throwing it. */
async function sendRequest<F extends object, D>(description: RequestDescription<F, D>, fields: F): Promise<Result<D>> {
  try {
    return await send(description, fields)
  } catch (error) {
    LogUtil.warn(`RhythmHttp ${description.method} ${description.path}: ${nameFailure(error)}`)
    return { error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_NET_WORK_FAIL }
  }
}

/** The cloud's requests for the settings and the groups of light shows. */
export const RhythmHttp = {
  async requestConsoleInfo(): Promise<Result<ConsoleInfo>> {
    const { error, data } = await sendRequest(requests.readConsole, {})
    return { error, data: { settings: data?.settings, rhythmGroupInfo: readGroup(data?.rhythmGroupInfo) } }
  },
  changeConsoleRhythmGroup: (groupid: string) => sendRequest(requests.chooseGroup, { groupid }),
  editRhythmSetting: (part: Partial<RhythmSetting>) => sendRequest(requests.editSetting, part),
  async readRhythmGroups(): Promise<Result<{ groups: RhythmGroup[] }>> {
    const { error, data } = await sendRequest(requests.readGroups, {})
    return { error, data: { groups: readGroups(data?.groups) } }
  },
  addRhythmGroup: (name: string, deviceList: { deviceid: string }[]) =>
    sendRequest(requests.addGroup, { name, deviceList }),
  editRhythmGroup: (group: Partial<RhythmGroup>) => sendRequest(requests.editGroup, group),
  deleteRhythmGroup: (id: string) => sendRequest(requests.deleteGroup, { id }),
}
