import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Device, DeviceGroup, Params } from '../device'
import { ThingHttp } from '../devices/ThingHttp'
import { operatorWorld } from './operatorWorld'

interface Ways {
  sendToMember(member: Device, params: Params): unknown
  update(group: Device, params: Params): void
}

/**
 * Either the cloud drives the members itself, or each gets the command from here and the cloud keeps the group's state.
 * The group shows the command together with its other current values.
 */
export async function commandGroup(
  group: DeviceGroup,
  params: Params,
  { sendToMember, update }: Ways,
): Promise<Result> {
  const complete = group.protocol['updateToGroup'] as ((params: Params) => Params) | undefined
  const groupParams = complete ? complete.call(group.protocol, { ...params }) : { ...params }
  const send = () => {
    // The lights of a partner's bridge are out of the cloud's reach.
    if (!group.template.isHue && operatorWorld.isSupportGroupWithApi(group))
      return ThingHttp.updataDeviceStatus({ type: 2, id: group.groupId, params })
    for (const member of group.deviceList) sendToMember(member, params)
    const { apikey } = currentUserStore
    return ThingHttp.changeGroupStatus({ apikey, id: group.groupId, params: groupParams, type: 'merge' })
  }
  const result = await send().catch((error: Result): Result => ({ error: error?.error || 5000 }))
  if (result.error === 0) update(group, groupParams)
  return result
}
