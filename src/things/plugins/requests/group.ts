import { runInAction, toJS } from 'mobx'
import type { GroupEntity } from '../../model/GroupEntity'
import type { Params } from '../../templates/template'
import { DynamicNavigateManager } from '../pluginBridge'
import { checkChange, type Outcome, type PluginRequests, refuse } from '../pluginRequests'
import { findDevice, findGroup } from '../reach'

const describe = (group: GroupEntity): Params => ({
  index: group.index,
  name: group.name,
  group: (group as Params)['group'],
  groupThing: group.groupThing,
  groupId: group.groupId,
  mainDeviceId: group.mainDeviceId,
})
const tell = (payload: object) => () =>
  DynamicNavigateManager.getInstance().dispatchToBundle('QXSDK_GROUP_DEVICE_CHANGE_INFO', payload)

function handleGroupDeviceInfo({ deviceid }: Params): Outcome {
  const group = findGroup(deviceid)
  if (!group) return refuse('THING_NOT_FOUND')
  return { data: { ...describe(group), deviceList: group.getSimpleDeviceList(), params: toJS(group.params) } }
}

/** Ids without a device stay in the notice, as the plug-in has sent them. */
function changeMembers(group: GroupEntity, ids: string[]): Outcome {
  const members = ids.map(findDevice).filter((thing) => thing !== undefined)
  runInAction(() => (group.deviceList = members))
  return { afterwards: tell({ deviceList: ids, ...describe(group) }) }
}

/** The plug-in has changed the group in the cloud; the app's copy follows. */
const onGroupDeviceInfoChange = ({ groupId, data }: Params): Outcome =>
  checkChange(groupId, data, findGroup, (group) => {
    if (!data.edit) return data.deiceidList ? changeMembers(group, data.deiceidList) : refuse('INVALID_PARAMETERS')
    if (!('name' in data)) return refuse('INVALID_PARAMETERS')
    group.setThingName(data.name)
    return { afterwards: tell({ name: data.name }) }
  })

export const groupRequests: PluginRequests = {
  QXSDK_GET_GROUP_DEVICE_INFO: handleGroupDeviceInfo,
  QXSDK_GROUP_DEVICE_CHANGE_INFO: onGroupDeviceInfoChange,
}
