import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { readNumber, toNumber } from '../../core/util/outside'
import { nativeSleep } from '../../native/timers'
import type { ServerItem } from '../device'
import { dropEmpty } from '../devices/ThingHttp'
import { nameFailure, readWhole } from '../http/failure'
import { type RequestOptions, request, send } from '../http/request'
import type { Home, Room } from './records'

/** One page of a home's things, and how many things there are in all. */
interface ThingPage {
  thingList: ServerItem[]
  total: number
}
export interface HomeList {
  familyList: Home[]
  currentFamilyId: string
}
/** A person who is invited by account. */
export interface Invitation {
  familyid: string
  shareType: 1
  user: { countryCode?: string; phoneNumber?: string; email?: string }
  comment?: string
  /** Only for guests: when their access ends. */
  expiredAt?: number
}

/** Timeout for lists. The page shows the old list meanwhile. */
const loadTimeout = 15_000

/** Makes a function that describes requests of one method. */
const withMethod =
  (method: RequestOptions['method']) =>
  <Fields extends object, Data = unknown>(path: RequestOptions['path']) =>
    request<Fields, Data>({ method, path })
const post = withMethod('POST')
const put = withMethod('PUT')
const remove = withMethod('DELETE')

const requests = {
  homes: request<object, HomeList>({ method: 'GET', path: 'FAMILY', timeout: loadTimeout }),
  createHome: post<{ name: string; roomNameList?: string[] }, { id: string }>('FAMILY'),
  renameHome: put<{ id: string; name: string }>('FAMILY'),
  deleteHome: remove<{ id: string; deviceFamily: string; switchFamily: string }>('FAMILY'),
  switchHome: post<{ id: string }>('FAMILY_SWITCH'),
  leaveHome: post<{ familyid: string }>('FAMILY_LEAVE'),
  invite: post<Invitation>('FAMILY_SHARE'),
  cancelShare: remove<{ familyid: string; apikey: string }>('FAMILY_SHARE'),
  shareCard: post<{ familyid: string; prescription: 24; platform: 'wechat'; expiredAt?: number }, { shareID: string }>(
    'FAMILY_SHARE_CARD',
  ),
  acceptShare: post<{ shareID: string }>('FAMILY_SHARE_ACCEPT'),
  renameMember: put<{ familyid: string; apikey: string; comment: string }>('FAMILY_MEMBER'),
  createRoom: post<{ familyid: string; name: string }, Room>('ROOM'),
  renameRoom: put<{ id: string; name: string }>('ROOM'),
  deleteRoom: remove<{ id: string }>('ROOM'),
  sortRooms: post<{ familyid: string; idList: string[] }>('ROOM_SORT'),
  moveThings: post<{ familyid: string; roomid: string; thingList: { itemType: number; id: string }[] }>('ROOM_THINGS'),
  things: request<{ familyid: string; num: number; beginIndex?: number }, ThingPage>({
    method: 'GET',
    path: 'THING_PAGE',
    timeout: loadTimeout,
  }),
  check: request<object, { update: boolean }>({ method: 'POST', path: 'FAMILY_RESOURCE_CHECK' }),
}

const pageSize = 30
/** Pauses before a lost page is asked for again. Most broken connections are back by then. */
const pagePauses = [500, 1500]
/** Errors after which a page isn't requested again, such as an ended sign-in or a missing home. */
const finalAnswers: readonly unknown[] = [
  400,
  401,
  402,
  403,
  405,
  406,
  ERROR_CODE_APP_MAP.ERROR_CODE_APP_NOT_HAVE_NETWORK,
]

/** Reads the page of a home's things after the one with the index `beginIndex`. `count`: how many were read before. */
async function readPage(familyid: string, count = 0, beginIndex?: number): Promise<ThingPage> {
  const ask = async () => {
    const reply = await send(requests.things, { familyid, num: pageSize, beginIndex })
    return readWhole(reply, ({ thingList, total }) => Array.isArray(thingList) && readNumber(total) !== undefined)
  }
  for (const pause of count ? pagePauses : [])
    try {
      return await ask()
    } catch (failure) {
      if (finalAnswers.includes((failure as Result)?.error)) throw failure
      await nativeSleep(pause)
    }
  return ask()
}

/** Requests about homes, rooms and members. Each resolves with the cloud's answer, also a refusal. */
export const HomeHttp = {
  httpReadHomeList: () => send(requests.homes, {}),
  httpCreateHome: (home: { name: string; roomNameList?: string[] }) => send(requests.createHome, home),
  httpRenameHome: (home: { id: string; name: string }) => send(requests.renameHome, home),
  /** Deletes a home. The home `receiver` gets its devices and becomes the current one. */
  httpDeleteHome: (id: string, receiver: string) =>
    send(requests.deleteHome, { id, deviceFamily: receiver, switchFamily: receiver }),
  httpSwitchHome: ({ id }: { id: string }) => send(requests.switchHome, { id }),
  httpLeaveHome: (familyid: string) => send(requests.leaveHome, { familyid }),
  httpInviteToHome: (invitation: Omit<Invitation, 'shareType'>) =>
    send(requests.invite, { shareType: 1, ...invitation }),
  httpCancelHomeShare: (member: { familyid: string; apikey: string }) => send(requests.cancelShare, member),
  httpCreateHomeShareCard: (card: { familyid: string; expiredAt?: number }) =>
    send(requests.shareCard, { prescription: 24, platform: 'wechat', ...card }),
  httpAcceptHomeShare: (shareID: string) => send(requests.acceptShare, { shareID }),
  httpRenameMember: (member: { familyid: string; apikey: string; comment: string }) =>
    send(requests.renameMember, member),
  httpCreateRoom: (room: { familyid: string; name: string }) => send(requests.createRoom, room),
  httpRenameRoom: (room: { id: string; name: string }) => send(requests.renameRoom, room),
  httpDeleteRoom: (id: string) => send(requests.deleteRoom, { id }),
  httpSortRoomList: (rooms: { familyid: string; idList: string[] }) => send(requests.sortRooms, rooms),
  httpMoveThings: (move: { familyid: string; roomid: string; thingList: { itemType: number; id: string }[] }) =>
    send(requests.moveThings, move),
  httpUpdateThingRoomPosition: ({ deviceid, ...place }: { deviceid: string; familyid: string; roomid: string }) =>
    send(requests.moveThings, { ...place, thingList: [{ itemType: 1, id: deviceid }] }),

  /** Requests a home's first page early. Pass the answer to `readThingPages`. */
  askAhead(familyid: string): Promise<ThingPage> {
    const page = readPage(familyid)
    page.catch(() => undefined) // the reading that takes it over fails with it
    return page
  },
  /** Reads all things of a home, and calls `onPage` with each page. */
  async readThingPages(
    familyid: string,
    onPage: (things: ServerItem[], isFirst: boolean, isLast: boolean) => void,
    firstPage = readPage(familyid),
  ): Promise<void> {
    let count = 0
    let beginIndex: number | undefined
    for (let next = firstPage; ; next = readPage(familyid, count, beginIndex)) {
      let page = await next
      if (!page.thingList.length && count < toNumber(page.total)) {
        await nativeSleep(pagePauses[0]!)
        page = await readPage(familyid, count, beginIndex)
      }
      const { thingList, total } = page
      const isFirst = !count
      const last = thingList.findLastIndex((thing) => thing?.index !== undefined)
      count += last + 1 // empty records at its end are asked for again: they have no index from which to go on
      const isWhole = last < 0 || count >= toNumber(total)
      onPage(dropEmpty(thingList), isFirst, isWhole)
      if (isWhole) return
      beginIndex = thingList[last]!.index
    }
  },
  /** All things of a home, or false after a failure. */
  async httpReadTheHomeThingList({ familyid }: { familyid: string }): Promise<ServerItem[] | false> {
    try {
      const things: ServerItem[] = []
      await HomeHttp.readThingPages(familyid, (page) => things.push(...page))
      return things
    } catch (error) {
      LogUtil.error(`HomeHttp things: ${nameFailure(error)}`)
      return false
    }
  },
  /** Whether the home has changed since the last load; undefined if the cloud doesn't say. */
  async httpCheckResourceUpdate(): Promise<boolean | undefined> {
    const reply = await send(requests.check, {}).catch(() => undefined)
    return reply?.error === 0 ? Boolean(reply.data?.update) : undefined
  },
}
