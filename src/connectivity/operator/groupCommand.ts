import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { isExpected } from '../../core/util/isExpected'
import type { Device, DeviceGroup, Params } from '../device'
import { ThingHttp } from '../devices/ThingHttp'
import { orNothing } from '../http/failure'
import { isReplaced, WsErrors } from '../socket/wsErrors'
import { WsManager } from '../socket/WsManager'
import { enqueue, type Press } from './presses'
import { operatorWorld } from './operatorWorld'
import { guard, isSavedByCloud } from './transport'
import { waitUnlessReplaced } from './sendByTransports'

/** How long a press waits for the rest of the home, which arrives in pages, before it fails. */
export const maxWaitForHome = 10_000

/** The caller's functions that reach a single member, and that take over an accepted state. */
interface Ways {
  sendToMember(member: Device, params: Params): Promise<Result>
  update(thing: Device, params: Params): unknown
}

const toFailure = (error: Partial<Result> | undefined): Result => ({ error: error?.error || 5000 })

/** Saves the group's state in the cloud. */
const storeState = ({ groupId: id }: DeviceGroup, params: Params): Promise<Result> =>
  ThingHttp.changeGroupStatus({ apikey: currentUserStore.apikey, id, params, type: 'merge' })

/**
 * Sends a command to a group: through the cloud, which passes it on, or from here to each member, translated where a member
 * has other units. Ends once all members have answered, and succeeds if one has.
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
  if (!isExpected(press.since)) return WsErrors.ERROR_TIMOUT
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
  const { userId } = currentUserStore
  const send = async (member: Device, index: number) => ({
    member,
    result: await sendToMember(member, commands[index]!).catch(toFailure),
  })
  // until all have answered, the group may still count as on by one of them
  const answers = await Promise.all(deviceList.map(send))
  const valid = answers.filter((answer) => !isReplaced(answer.result)) // a replaced command's result says nothing
  const { result } = valid.find((answer) => answer.result.error === 0) ?? valid.at(-1) ?? answers[0]!
  if (result.error !== 0) return result
  const silent = valid.filter((answer) => answer.result.error !== 0)
  if (silent.length && userId === currentUserStore.userId)
    operatorWorld.tellNotResponding(silent.map(({ member }) => member))
  // other clients read this record; the members have done their part already, so a failure is only logged
  if (!press.isOvertaken) void orNothing('group state', keep(group, groupParams))
  update(group, groupParams)
  return result
}
