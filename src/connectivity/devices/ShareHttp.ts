import type { Params, ServerItem } from '../device'
import { type RequestOptions, request, send } from '../http/request'

/** The account with which a device is shared. */
export type Receiver = { email: string } | { phoneNumber: string; countryCode: string }

/** What a person may do with a device that is shared with them. */
export interface Authority {
  updateTimers: boolean
}
/** One shared device. Without `expiredAt` the share lasts until the owner ends it. */
export interface ShareEntry {
  deviceid: string
  expiredAt?: number
  authority?: Authority
}

export type CardPlatform = 'wechat' | 'whatsapp'

/** The devices with changed receivers, each with its home. */
interface SharedThings {
  /** Not everything could be shared; an error code says why. */
  resultCode?: number
  updatedThingList?: ServerItem[]
}
interface EndedShare {
  updatedThing?: { itemData: Params }
}
interface Share {
  user: Receiver
  /** Rights to the timers, one bit for each. */
  permit: number
  comment?: string
}
/** One share, by its device and its receiver. */
interface ShareKey {
  deviceid: string
  /** Of the receiver. */
  apikey: string
}
interface ShareChange extends ShareKey {
  comment: string
  expiredAt?: number
  authority?: Authority
}
/** A message with which the owner shares devices in another app. Its receivers accept them by a press. */
interface ShareCard {
  /** How many people may accept it. */
  shareNum?: number
  /** For how long the card can be accepted, by the cloud's numbers. */
  prescription: number
  permit: number
  platform: CardPlatform
  deviceidList?: string[]
  deviceList?: ShareEntry[]
}

const shareType = 1

/** Makes a function that describes requests of one method. */
const at =
  (method: RequestOptions['method']) =>
  <Fields extends object, Data = unknown>(path: RequestOptions['path']) =>
    request<Fields, Data>({ method, path })
const [post, put] = [at('POST'), at('PUT')]

const requests = {
  share: post<
    Share & { deviceidList: string[]; shareType: number; authority?: Authority; expiredAt?: number },
    SharedThings
  >('SHARE_DEVICE'),
  shareMany: post<Share & { deviceList: ShareEntry[]; shareType: number }, SharedThings>('BATCH_SHARE_DEVICE'),
  createCard: post<ShareCard, { shareID: string }>('CREATE_SHARE_CARD'),
  acceptCard: post<{ shareID: string }, { resultCode: number; thingList?: ServerItem[] }>('ACCEPT_SHARE'),
  changeNote: put<ShareKey & { comment: string }>('MODIFIED_COMMON'),
  change: put<ShareChange>('SHARE_DEVICE'),
  end: request<ShareKey, EndedShare>({
    method: 'DELETE',
    path: 'DELETE_SHARE',
    bare: true,
  }),
  endMany: post<{ deviceidList: string[]; apikey: string }, EndedShare>('BATCH_DELETE_SHARE'),
  list: request<object, { thingList: ServerItem[]; receivedList: ServerItem[] }>({ method: 'GET', path: 'LIST_SHARE' }),
}

/** Removes an `expiredAt` of 0, which means that the share doesn't end. */
const omitZeroEnd = <F extends { expiredAt?: number }>(fields: F): F => ({
  ...fields,
  expiredAt: fields.expiredAt || undefined,
})

/** Requests about shared devices. Each resolves with the cloud's answer, also a refusal. */
export const ShareHttp = {
  /** Shares devices, all with the same end and rights. */
  shareDevice: (share: Share & Omit<ShareEntry, 'deviceid'> & { deviceidList: string[] }) =>
    send(requests.share, omitZeroEnd({ ...share, shareType })),
  /** Shares devices, each with its own end and rights. */
  batchShareDevice: ({ deviceidList, ...share }: Share & { deviceidList: ShareEntry[] }) =>
    send(requests.shareMany, { deviceList: deviceidList, ...share, shareType }),
  createShareCard: (card: ShareCard) => send(requests.createCard, card),
  acceptShareCard: (shareID: string) => send(requests.acceptCard, { shareID }),
  /** Changes the owner's note about a receiver. */
  modifiedShareCommon: (change: ShareKey & { comment: string }) => send(requests.changeNote, change),
  /** Replaces the settings of a share. A missing field is deleted: without `expiredAt` the share no longer ends. */
  modifiedShare: (change: ShareChange) => send(requests.change, omitZeroEnd(change)),
  deleteShare: (share: ShareKey) => send(requests.end, share),
  batchDeleteShare: (shares: { deviceidList: string[]; apikey: string }) => send(requests.endMany, shares),
  /** The user's devices with the people they are shared with, and devices that others share with the user. */
  listShare: () => send(requests.list, {}),
}
