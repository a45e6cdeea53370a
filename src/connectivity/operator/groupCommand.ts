import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Device, DeviceGroup, Params } from '../device'
import { ThingHttp } from '../devices/ThingHttp'
import { orNothing } from '../http/failure'
import { isReplaced, WsErrors } from '../socket/wsErrors'
import { WsManager } from '../socket/WsManager'
import { enqueue, type Press } from './presses'
import { operatorWorld } from './operatorWorld'
import { guard, isSavedByCloud } from './transport'
import { maxWaitForTransport, waitUnlessReplaced } from './sendByTransports'

/** How long a press waits for the rest of the home, before it fails. */
export const maxWaitForHome = 4000
/**
 * A command waits for the group's members, and then for a connection. After that it isn't sent any more, for example if the
 * phone has slept, as it would surprise the user.
 */
const maxDelay = maxWaitForHome + maxWaitForTransport

/** The caller's functions that reach a single member, and that take over an accepted state. */
interface Ways {
  sendToMember(member: Device, params: Params): Promise<Result>
  update(thing: Device, params: Params): unknown
}
type Answer = { member: Device; result: Result }

const toFailure = (error: Partial<Result> | undefined): Result => ({ error: error?.error || 5000 })

/** The first success among the members' answers. If there is none, the last failure. */
const findFirst = (answers: readonly Promise<Answer>[]): Promise<Result> =>
  new Promise((done) => {
    let left = answers.length
    for (const answer of answers)
      void answer.then(({ result }) => {
        left--
        if (result.error === 0 || !left) done(result)
      })
  })

/** Tells the user which members didn't respond. Not if none has, as the group's own result is a failure then. */
async function reportSilentMembers(answers: readonly Promise<Answer>[], user: string): Promise<void> {
  const all = await Promise.all(answers)
  const rest = all.filter(({ result }) => result.error !== 0 && !isReplaced(result)).map(({ member }) => member)
  if (rest.length && rest.length < all.length && user === currentUserStore.apikey) operatorWorld.tellNotResponding(rest)
}

/** Saves the group's state in the cloud. */
const storeState = ({ groupId: id }: DeviceGroup, params: Params): Promise<Result> =>
  ThingHttp.changeGroupStatus({ apikey: currentUserStore.apikey, id, params, type: 'merge' })

/**
 * Sends a command to a group: through the cloud, which passes it on, or from here to each member, translated where a member
 * has other units. Succeeds as soon as one member has.
 */
export function commandGroup(group: DeviceGroup, params: Params, ways: Ways): Promise<Result> {
  const hasParts = !operatorWorld.isSupportGroupWithApi(group)
  return enqueue(group, params, { hasParts }, (press) => {
    const update: Ways['update'] = (thing, accepted) => press.isOvertaken || ways.update(thing, accepted)
    return sendToAll(group, press, { ...ways, update })
  })
}

async function sendToAll(known: DeviceGroup, press: Press, { sendToMember, update }: Ways): Promise<Result> {
  const group = await operatorWorld.awaitMembers(known)
  if (!group) return WsErrors.ERROR_HALF_HOME
  const isByCloud = !group.template.isHue && operatorWorld.isSupportGroupWithApi(group)
  if (isByCloud) await waitUnlessReplaced(press, () => WsManager.connection !== 'comingBack')
  const params = press.rest
  if (!params) return WsErrors.ERROR_REPLACED
  if (Date.now() > press.since + maxDelay) return WsErrors.ERROR_TIMOUT
  const groupParams = group.protocol.updateToGroup?.({ ...params }) ?? { ...params }
  const { deviceList } = group
  const keep = isSavedByCloud(params) ? storeState : async (): Promise<Result> => ({ error: 0 })
  const commands = deviceList.map((member) => member.protocol.fromGroup?.(params, group) ?? params)
  const isForAll = deviceList.every((member, index) => commands[index] === params && guard(member, params) === params)
  if (isForAll && isByCloud) {
    const result = await ThingHttp.updataDeviceStatus({ type: 2, id: group.groupId, params }).catch(toFailure)
    if (result.error !== 0) return result
    for (const thing of [...deviceList, group]) update(thing, thing === group ? groupParams : params)
    return result
  }
  if (!deviceList.length) {
    const result = await keep(group, groupParams).catch(toFailure)
    if (result.error === 0) update(group, groupParams)
    return result
  }
  const answers = deviceList.map(async (member, index) => ({
    member,
    result: await sendToMember(member, commands[index]!).catch(toFailure),
  }))
  void reportSilentMembers(answers, currentUserStore.apikey)
  const result = await findFirst(answers)
  if (result.error !== 0) return result
  // other clients read this record; the members have done their part already, so a failure is only logged
  void orNothing('group state', keep(group, groupParams))
  update(group, groupParams)
  return result
}
