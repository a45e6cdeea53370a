import { runInAction, toJS } from 'mobx'
import type { GroupEntity } from '../../model/GroupEntity'
import type { Params } from '../../templates/template'
import { DynamicNavigateManager } from '../pluginBridge'
import { checkChange, type Outcome, type PluginRequests, refuse } from '../pluginRequests'
import { findDevice, findGroup } from '../reach'

const describeGroup = (group: GroupEntity): Params => ({
  index: group.index,
  name: group.name,
  group: (group as Params)['group'],
  groupThing: group.groupThing,
  groupId: group.groupId,
  mainDeviceId: group.mainDeviceId,
})
const notifyPlugin = (payload: object) => () =>
  DynamicNavigateManager.getInstance().dispatchToBundle('QXSDK_GROUP_DEVICE_CHANGE_INFO', payload)

function handleGroupDeviceInfo({ deviceid }: Params): Outcome {
  const group = findGroup(deviceid)
  if (!group) return refuse('THING_NOT_FOUND')
  return { data: { ...describeGroup(group), deviceList: group.getSimpleDeviceList(), params: toJS(group.params) } }
}

/** Changes the group's members in the app. Unknown ids are only left out there, not in the message to the plug-in. */
function changeMembers(group: GroupEntity, ids: string[]): Outcome {
  const members = ids.map(findDevice).filter((thing) => thing !== undefined)
  runInAction(() => (group.deviceList = members))
  return { afterwards: notifyPlugin({ deviceList: ids, ...describeGroup(group) }) }
}

/** Changes the group's name or members in the app, after the plug-in has done so in the cloud. */
const onGroupDeviceInfoChange = ({ groupId, data }: Params): Outcome =>
  checkChange(groupId, data, findGroup, (group) => {
    if (!data.edit) return data.deiceidList ? changeMembers(group, data.deiceidList) : refuse('INVALID_PARAMETERS')
    if (!('name' in data)) return refuse('INVALID_PARAMETERS')
    group.setThingName(data.name)
    return { afterwards: notifyPlugin({ name: data.name }) }
  })

export const groupRequests: PluginRequests = {
  QXSDK_GET_GROUP_DEVICE_INFO: handleGroupDeviceInfo,
  QXSDK_GROUP_DEVICE_CHANGE_INFO: onGroupDeviceInfoChange,
}
