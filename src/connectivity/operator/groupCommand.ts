import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Device, DeviceGroup, Params } from '../device'
import { ThingHttp } from '../devices/ThingHttp'
import { orNothing } from '../http/failure'
import { nativeSleep } from '../../native/timers'
import { isReplaced, WsErrors } from '../socket/wsErrors'
import { holds } from './awaitedCommands'
import { goesBack } from './goesBack'
import { giveWord, type Press } from './lastWord'
import { networkReturns } from './networkReturns'
import { operatorWorld } from './operatorWorld'
import { guard, isKept } from './road'

interface Ways {
  sendToMember(member: Device, params: Params): Promise<Result>
  update(thing: Device, params: Params): unknown
}
type Answer = { member: Device; result: Result }

const fail = (error: Partial<Result> | undefined): Result => ({ error: error?.error || 5000 })

/** Ends as soon as one member has obeyed, or with the refusal of the last one. */
const findFirst = (answers: readonly Promise<Answer>[]): Promise<Result> =>
  new Promise((tell) => {
    let left = answers.length
    for (const answer of answers)
      void answer.then(({ result }) => {
        left--
        if (result.error === 0 || !left) tell(result)
      })
  })

/** Who has stayed as it was is named once all have answered. Where none has followed, the group's own result says so. */
async function tellRest(answers: readonly Promise<Answer>[], user: string): Promise<void> {
  const all = await Promise.all(answers)
  const rest = all.filter(({ result }) => result.error !== 0 && !isReplaced(result)).map(({ member }) => member)
  if (rest.length && rest.length < all.length && user === currentUserStore.apikey) operatorWorld.tellUnmoved(rest)
}

/** By then the members that obey have told the cloud so. */
const settled = 3000

/**
 * The cloud says of its members together that they have obeyed: how each stands by then is asked. Who stayed behind shows
 * its own state again, unless somebody has pressed something else meanwhile.
 */
async function checkMembers(members: readonly Device[], wish: Params, update: Ways['update']): Promise<void> {
  const { apikey } = currentUserStore
  await nativeSleep(settled)
  const { thingList } = await ThingHttp.getSingleThing({ thingList: members.map(({ deviceid: id }) => ({ id })) })
  if (apikey !== currentUserStore.apikey) return
  const now = members.map((member) => operatorWorld.findDeviceEntityById(member.deviceid) ?? member)
  const rest = now.filter((member) => {
    const told = thingList.find(({ itemData }) => itemData['deviceid'] === member.deviceid)?.itemData['params']
    if (!told || holds(wish, told) || !holds(wish, member.params)) return false
    update(member, Object.fromEntries(Object.entries(told).filter(([key]) => key in wish)))
    return true
  })
  if (rest.length) operatorWorld.tellUnmoved(rest)
}

const storeState = ({ groupId: id }: DeviceGroup, params: Params): Promise<Result> =>
  ThingHttp.changeGroupStatus({ apikey: currentUserStore.apikey, id, params, type: 'merge' })

/**
 * Either the cloud drives the members itself, or each gets the command from here: its own one, where a member counts in
 * other units. The members' answers decide.
 */
export function commandGroup(group: DeviceGroup, params: Params, ways: Ways): Promise<Result> {
  const isState = isKept(params) && operatorWorld.isSupportGroupWithApi(group)
  return giveWord(group, params, { isState }, (press) => {
    const update: Ways['update'] = (thing, accepted) => press.isOutdated || ways.update(thing, accepted)
    return sendToAll(group, press, { ...ways, update })
  })
}

async function sendToAll(known: DeviceGroup, press: Press, { sendToMember, update }: Ways): Promise<Result> {
  const group = await operatorWorld.awaitMembers(known)
  if (!group) return WsErrors.ERROR_HALF_HOME
  await networkReturns()
  const params = press.rest
  if (!params) return WsErrors.ERROR_REPLACED
  const groupParams = group.protocol.updateToGroup?.({ ...params }) ?? { ...params }
  const { deviceList } = group
  const keep = isKept(params) ? storeState : async (): Promise<Result> => ({ error: 0 })
  const commands = deviceList.map((member) => member.protocol.fromGroup?.(params, group) ?? params)
  const isForAll = deviceList.every(
    (member, index) => commands[index] === params && guard(member, params) === params && !goesBack(member),
  )
  // The lights of a partner's bridge are out of the cloud's reach.
  if (isForAll && !group.template.isHue && operatorWorld.isSupportGroupWithApi(group)) {
    const result = await ThingHttp.updataDeviceStatus({ type: 2, id: group.groupId, params }).catch(fail)
    if (result.error !== 0) return result
    for (const thing of [...deviceList, group]) update(thing, thing === group ? groupParams : params)
    void orNothing('group members', checkMembers(deviceList, params, update))
    return result
  }
  if (!deviceList.length) {
    const result = await keep(group, groupParams).catch(fail)
    if (result.error === 0) update(group, groupParams)
    return result
  }
  const answers = deviceList.map(async (member, index) => ({
    member,
    result: await sendToMember(member, commands[index]!).catch(fail),
  }))
  void tellRest(answers, currentUserStore.apikey)
  const result = await findFirst(answers)
  if (result.error !== 0) return result
  // The record is there for other clients: what the members have done doesn't hang on it.
  void orNothing('group state', keep(group, groupParams))
  update(group, groupParams)
  return result
}
