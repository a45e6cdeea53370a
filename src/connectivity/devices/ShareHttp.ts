import type { Params, ServerItem } from '../device'
import { type RequestOptions, request, send } from '../http/request'

/** The person who gets a device, by one of their accounts. */
export type Receiver = { email: string } | { phoneNumber: string; countryCode: string }

/** What a person may do with a device that is shared with them. */
export interface Authority {
  updateTimers: boolean
}
/** One device of a share. Without an end it stays until its owner takes it back. */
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
interface Ended {
  updatedThing?: { itemData: Params }
}
interface Share {
  user: Receiver
  /** Rights to the timers, one bit for each. */
  permit: number
  comment?: string
}
/** One share, by its device and its receiver. */
interface Named {
  deviceid: string
  apikey: string
}
interface Change extends Named {
  comment: string
  expiredAt?: number
  authority?: Authority
}
interface Card {
  /** How many people may accept it. */
  shareNum?: number
  prescription: number
  permit: number
  platform: CardPlatform
  deviceidList?: string[]
  deviceList?: ShareEntry[]
}

const shareType = 1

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
  createCard: post<Card, { shareID: string }>('CREATE_SHARE_CARD'),
  acceptCard: post<{ shareID: string }, { resultCode: number; thingList?: ServerItem[] }>('ACCEPT_SHARE'),
  changeNote: put<Named & { comment: string }>('MODIFIED_COMMON'),
  change: put<Change>('SHARE_DEVICE'),
  end: request<Named, Ended>({
    method: 'DELETE',
    path: 'DELETE_SHARE',
    bare: true,
  }),
  endMany: post<{ deviceidList: string[]; apikey: string }, Ended>('BATCH_DELETE_SHARE'),
  list: request<object, { thingList: ServerItem[]; receivedList: ServerItem[] }>({ method: 'GET', path: 'LIST_SHARE' }),
}

/** An end of 0 is none. */
const withEnd = <F extends { expiredAt?: number }>(fields: F): F => ({
  ...fields,
  expiredAt: fields.expiredAt || undefined,
})

/** Lends devices to other people. Each operation completes with the cloud's answer; it fails only when there is none. */
export const ShareHttp = {
  /** The same end and rights for all. */
  shareDevice: (share: Share & Omit<ShareEntry, 'deviceid'> & { deviceidList: string[] }) =>
    send(requests.share, withEnd({ ...share, shareType })),
  /** Each device with its own end and rights. */
  batchShareDevice: ({ deviceidList, ...share }: Share & { deviceidList: ShareEntry[] }) =>
    send(requests.shareMany, { deviceList: deviceidList, ...share, shareType }),
  createShareCard: (card: Card) => send(requests.createCard, card),
  acceptShareCard: (shareID: string) => send(requests.acceptCard, { shareID }),
  modifiedShareCommon: (change: Named & { comment: string }) => send(requests.changeNote, change),
  /** What isn't named is gone: without an end the share has none from now on. */
  modifiedShare: (change: Change) => send(requests.change, withEnd(change)),
  deleteShare: (share: Named) => send(requests.end, share),
  batchDeleteShare: (shares: { deviceidList: string[]; apikey: string }) => send(requests.endMany, shares),
  /** All devices of the user's own homes with their receivers, and those that others share. */
  listShare: () => send(requests.list, {}),
}
