import { nameFailure } from '../../../connectivity/http/failure'
import { request, type RequestDescription, send } from '../../../connectivity/http/request'
import { ERROR_CODE_APP_MAP } from '../../../core/errors/codes'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import type { RhythmSetting, StoredSetting } from './scene'

export interface RhythmGroup {
  id: string
  name: string
  deviceList: { deviceid: string }[]
}
interface ConsoleInfo {
  settings?: StoredSetting
  rhythmGroupInfo?: RhythmGroup | null
}

const groups = { path: 'RHYTHM_GROUP', bare: true } as const
const requests = {
  readConsole: request<object, ConsoleInfo>({ method: 'GET', path: 'RHYTHM_CONSOLE', bare: true }),
  chooseGroup: request<{ groupid: string }>({ method: 'POST', path: 'RHYTHM_CONSOLE', bare: true }),
  editSetting: request<Partial<RhythmSetting>>({ method: 'POST', path: 'RHYTHM_SETTING', bare: true }),
  readGroups: request<object, { groups: RhythmGroup[] }>({ method: 'GET', ...groups }),
  addGroup: request<Omit<RhythmGroup, 'id'>, RhythmGroup>({ method: 'POST', ...groups }),
  editGroup: request<Partial<RhythmGroup>>({ method: 'PUT', ...groups }),
  deleteGroup: request<{ id: string }>({ method: 'DELETE', ...groups }),
}

/** `error` says how it went, also when the cloud wasn't reached. */
async function ask<F extends object, D>(description: RequestDescription<F, D>, fields: F): Promise<Result<D>> {
  try {
    return await send(description, fields)
  } catch (error) {
    LogUtil.warn(`RhythmHttp ${description.method} ${description.path}: ${nameFailure(error)}`)
    return { error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_NET_WORK_FAIL }
  }
}

/** What the cloud keeps of the user's light shows. */
export const RhythmHttp = {
  requestConsoleInfo: () => ask(requests.readConsole, {}),
  changeConsoleRhythmGroup: (groupid: string) => ask(requests.chooseGroup, { groupid }),
  editRhythmSetting: (part: Partial<RhythmSetting>) => ask(requests.editSetting, part),
  readRhythmGroups: () => ask(requests.readGroups, {}),
  addRhythmGroup: (name: string, deviceList: RhythmGroup['deviceList']) => ask(requests.addGroup, { name, deviceList }),
  editRhythmGroup: (group: Partial<RhythmGroup>) => ask(requests.editGroup, group),
  deleteRhythmGroup: (id: string) => ask(requests.deleteGroup, { id }),
}
