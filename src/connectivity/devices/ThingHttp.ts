import { commandTimeout } from '../../core/config/connectivity'
import { tagsUnanswered } from '../../core/errors/codes'
import type { Result } from '../../core/result'
import { isRecord } from '../../core/util/outside'
import { nativeSleep } from '../../native/timers'
import type { Device, Params, ServerItem } from '../device'
import { readWhole } from '../http/failure'
import { type RequestOptions, request, send } from '../http/request'
import { energyRequests } from '../http/requests/energy'

interface ThingQuery {
  thingList: { itemType?: number; id: string }[]
}
type Relation = { type: string; id: string; index: number }
interface TagsData {
  deviceid?: string
  type?: string
  tags?: Params
  [tag: string]: unknown
}

/** A group that is about to be made. */
export interface GroupRecord {
  name: string
  /** The device from which the group was made. It always stays a member. */
  mainDeviceId: string
  familyid: string
  roomid: string
}
/** Address and languages of a device's manual. */
export interface UserManual {
  productManualUrl: string
  defaultLang: string
  availableLangs: string[]
}

const tagTimeout = 5000
/** The cloud answers at most this many in one request. */
const thingsAtOnce = 10
/** The result of a request for tags that got no answer in time. */
export const noAnswer: Result = { error: tagsUnanswered, msg: 'the cloud did not answer in time' }

// `post` and `bare` describe requests; bare ones leave out the common fields.
const post = <Fields extends object>(path: RequestOptions['path'], bare = false) =>
  request<Fields, any>({ method: 'POST', path, bare })
const bare = <Fields extends object>(method: RequestOptions['method'], path: RequestOptions['path']) =>
  request<Fields, any>({ method, path, bare: true })

const requests = {
  rename: post<{ deviceid: string; name: string; roomid?: string; familyid?: string }>('UPDATE_DEVICE_INFO'),
  mergeTags: post<{ deviceid: string; type: 'merge'; tags: Params }>('DEVICE_TAGS'),
  tags: post<{ deviceid: string; type: string; tags: Params }>('DEVICE_TAGS', true),
  batchTags: post<Params>('DEVICE_BATCH_TAGS', true),
  supportUiids: bare<{ type: string; version: string }>('GET', 'SUPPORT_UIIDS'),
  /** The sensor from which a wall panel takes its temperature. */
  externalDevice: bare<Params>('POST', 'SET_MIRAVO_EXTENAL_DEVICE'),
  /** The devices and groups that a wall panel shows; `writeRelation` sets them. */
  readRelation: bare<Params>('GET', 'DEVICE_RELATION'),
  writeRelation: bare<Params>('POST', 'DEVICE_RELATION'),
  addByCode: bare<Params>('POST', 'ADD_BY_LOGIN_THROUGH_QRCODE'),
  addPanel: bare<Params>('POST', 'ADD_MIRAVOPRO'),
  verifyPanel: bare<Params>('POST', 'VERIFY_MIRAVOPRO'),
  deleteOne: bare<{ deviceid: string }>('DELETE', 'DEVICE'),
  deleteMany: post<{ deviceidList: string[] }>('BATCH_DELETE_DEVICE'),
  addGroup: post<GroupRecord>('GROUP_ADD'),
  deleteGroup: post<{ id: string }>('GROUP_DELETE'),
  userManual: request<{ thingList: { id: string }[] }, { thingList?: { userManual?: UserManual }[] }>({
    method: 'POST',
    path: 'USER_MANUAL',
    bare: true,
  }),
  settings: post<{ deviceidList: string[]; settings: Params }>('DEVICE_SETTINGS'),
  editGroup: post<{ id: string; deviceidList: string[] }>('DEVICE_GROUP_UPDATE'),
  groupStatus: post<{ apikey: string; id: string; params: Params; type: 'merge' }>('CHANGE_STATE'),
  deviceStatus: request<{ type: 1 | 2; id: string; params: Params }>({
    method: 'POST',
    path: 'UPDATE_DEVICE_STATUS',
    timeout: commandTimeout,
  }),
  things: post<ThingQuery>('THING'),
}

/** Waits at most 5 s for an answer; then the request counts as failed. For tags, which users often wait for. */
const limitWait = (sending: Promise<Result>): Promise<Result> => {
  const tooLate = nativeSleep(tagTimeout).then(() => noAnswer)
  return Promise.race([sending.catch(() => tooLate), tooLate])
}

/** Leaves out empty records, so that one of them doesn't hide all other devices and groups. */
export const dropEmpty = (things: readonly ServerItem[]): ServerItem[] =>
  things.filter((thing) => isRecord(thing?.itemData))

/** Reads and changes devices and groups at the cloud. */
export const ThingHttp = {
  renameDeviceEntity: ({ deviceid }: Device, name: string) => send(requests.rename, { name, deviceid }),
  /** Changes some tags of a device, and keeps the others. Rejects if the cloud can't be reached, unlike `saveTags`. */
  mergeTags: ({ deviceid }: Pick<Device, 'deviceid'>, tags: Params): Promise<Result> =>
    send(requests.mergeTags, { deviceid, type: 'merge', tags }),
  renameChannelName: (device: Device, names: string[]) => ThingHttp.mergeTags(device, { qx_channel_name: names }),

  /** Merges tags; data without a field `tags` is itself the tags. */
  saveTags(thing: Pick<Device, 'deviceid'>, data: TagsData = {}): Promise<Result> {
    const { deviceid = thing.deviceid, type = 'merge', tags = data } = data
    return limitWait(send(requests.tags, { deviceid, type, tags }))
  },
  /** Merges tags of several devices. */
  saveBatchTags: (params: Params, type = 'merge'): Promise<Result> =>
    limitWait(send(requests.batchTags, { type, isPrivate: true, ...params })),

  /** Changes the user's settings for devices, such as which notices arrive. */
  updateThingSetting: (params: { deviceidList: string[]; settings: Params }) => send(requests.settings, params),

  /** The device types that a wall panel can control. `type` and `version` are those of the panel's list. */
  getSupportUiids: (params: { type: string; version: string }) => send(requests.supportUiids, params),
  /** Sets the sensor from which a wall panel takes its temperature. */
  setMiravoExtenalDevice: (params: Params) => send(requests.externalDevice, params),
  /** The groups of energy meters. */
  getDeviceEnergyRelation: (params: Params) => send(energyRequests.groups, params),
  /** All energy meters of the user, home by home. */
  getAllDeviceEnergy: (params: Params) => send(energyRequests.meters, params),
  createDeviceEnergyGroup: (params: Params) => send(energyRequests.create, params),
  updateDeviceEnergyGroup: (params: Params & { id: string }) => send(energyRequests.change, params),
  deleteDeviceEnergyGroup: (params: Params & { id: string }) => send(energyRequests.remove, params),
  /** The devices and groups that a wall panel shows. */
  getDeviceRelation: ({ deviceid }: { deviceid: string }) =>
    send(requests.readRelation, { deviceid, type: 'deviceAndGroup' }),
  setDeviceRelation: ({ deviceid, relation }: { deviceid: string; relation: Relation[] }) =>
    send(requests.writeRelation, { deviceid, type: 'deviceAndGroup', relation }),
  /** Adds a hub by the QR code on its screen. */
  addByLoginQrCode: (params: Params) => send(requests.addByCode, params),
  /** Adds a large wall panel. No page uses it. */
  addDeviceMiravoPro: (params: Params) => send(requests.addPanel, params),
  /** Lets the cloud verify a large wall panel. No page uses it. */
  verifyDeviceMiravoPro: (params: Params) => send(requests.verifyPanel, params),

  deleteDeviceEntity: (deviceid: string) => send(requests.deleteOne, { deviceid }),
  batchDeleteDeviceEntity: (deviceidList: string[]) => send(requests.deleteMany, { deviceidList }),
  /** Answers with the new group's id. */
  addGroup: ({ name, mainDeviceId, familyid, roomid }: GroupRecord) =>
    send(requests.addGroup, { name, mainDeviceId, familyid, roomid }),
  deleteGroup: ({ groupId }: { groupId: string }) => send(requests.deleteGroup, { id: groupId }),
  getUserManual: (params: { thingList: { id: string }[] }) => send(requests.userManual, params),
  /** Replaces the list of a group's members. */
  editGroupDevice: (params: { id: string; deviceidList: string[] }) => send(requests.editGroup, params),
  changeGroupStatus: (params: { apikey: string; id: string; params: Params; type: 'merge' }) =>
    send(requests.groupStatus, params),
  /** Sends a command to a device (type 1) or a group (type 2). */
  updataDeviceStatus: (params: { type: 1 | 2; id: string; params: Params }) => send(requests.deviceStatus, params),

  /** Loads the records of these devices and groups. */
  async getSingleThing({ thingList }: ThingQuery): Promise<{ thingList: ServerItem[] }> {
    const starts = Array.from({ length: Math.ceil(thingList.length / thingsAtOnce) }, (_, part) => part * thingsAtOnce)
    const ask = async (start: number): Promise<ServerItem[]> => {
      const asked = { thingList: thingList.slice(start, start + thingsAtOnce) }
      return readWhole(await send(requests.things, asked), (data) => Array.isArray(data.thingList)).thingList
    }
    return { thingList: dropEmpty((await Promise.all(starts.map(ask))).flat()) }
  },
}
