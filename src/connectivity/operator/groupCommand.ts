import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Device, DeviceGroup, Params } from '../device'
import { ThingHttp } from '../devices/ThingHttp'
import { operatorWorld } from './operatorWorld'

interface Ways {
  sendToMember(member: Device, params: Params): Promise<Result>
  update(group: Device, params: Params): void
}

/** Why no member has obeyed; nothing as soon as one has. */
const findRefusal = (answers: Promise<Result>[]): Promise<Result | undefined> =>
  new Promise((tell) => {
    let left = answers.length
    if (!left) tell(undefined)
    for (const answer of answers)
      void answer.then((result) => {
        left--
        if (result.error === 0) tell(undefined)
        else if (!left) tell(result)
      })
  })

/**
 * Either the cloud drives the members itself, or each gets the command from here and the cloud keeps the group's state.
 * The group shows the command together with its other current values, once one of its members has obeyed.
 */
export async function commandGroup(
  group: DeviceGroup,
  params: Params,
  { sendToMember, update }: Ways,
): Promise<Result> {
  const complete = group.protocol['updateToGroup'] as ((params: Params) => Params) | undefined
  const groupParams = complete ? complete.call(group.protocol, { ...params }) : { ...params }
  const send = async () => {
    // The lights of a partner's bridge are out of the cloud's reach.
    if (!group.template.isHue && operatorWorld.isSupportGroupWithApi(group))
      return ThingHttp.updataDeviceStatus({ type: 2, id: group.groupId, params })
    const { apikey } = currentUserStore
    const refusal = await findRefusal(group.deviceList.map((member) => sendToMember(member, params)))
    if (refusal) return refusal
    return ThingHttp.changeGroupStatus({ apikey, id: group.groupId, params: groupParams, type: 'merge' })
  }
  const result = await send().catch((error: Result): Result => ({ error: error?.error || 5000 }))
  if (result.error === 0) update(group, groupParams)
  return result
}
