import { autorun, compareStructural, reaction, toJS, untracked } from 'mobx'
import { navigationRef } from '../../core/navigation/navigation'
import { onNativeEvent } from '../../native/events'
import { toast } from '../../ui/toasts/ToastUtil'
import { homeStore } from '../model/HomeStore'
import type { Thing } from '../model/Thing'
import { thingEvents } from '../model/thingEvents'
import { ThingsStore } from '../model/ThingsStore'
import type { DynamicTimerData } from './DynamicTimerData'
import { DynamicDeviceHolder, DynamicNavigateManager, type PluginMessageName } from './pluginBridge'

/** The messages that tell a plug-in about changes of its device, and how to read the data for each. */
const notices: [name: PluginMessageName, read: (thing: Thing) => object | undefined][] = [
  ['QXSDK_DEVICE_INFO_CHANGE_NOTIFY', ({ name, groupThing }) => (groupThing ? undefined : { name })],
  ['QXSDK_GROUP_DEVICE_CHANGE_INFO', ({ name, groupThing }) => (groupThing ? { name } : undefined)],
  ['QXSDK_DEVICE_TIMERS_CHANGE_NOTIFY', (thing) => (thing.dynamicTimerData as DynamicTimerData | undefined)?.getData()],
  ['QXSDK_DEVICE_TAGS_CHANGE_NOTIFY', ({ rawTags }) => toJS(rawTags)],
  ['QXSDK_DEVICE_DATA_CHANGE_NOTIFY', ({ online }) => ({ online })],
]

/** Sends the plug-in what has changed after the home was loaded again. */
function sendChanges(before: Thing, thing: Thing): void {
  for (const [name, read] of notices) {
    const now = read(thing)
    if (now && !compareStructural(now, read(before))) DynamicNavigateManager.getInstance().dispatchToBundle(name, now)
  }
}

/** The state of the group whose plug-in is open. Only its members report it, so the plug-in wouldn't hear of changes. */
function readGroupState(): object | undefined {
  const thing = ThingsStore.findDeviceEntityByGroupIdOrDeviceId(DynamicDeviceHolder.getInstance().deviceId)
  return thing?.groupThing ? { ...toJS(thing.params), online: thing.online } : undefined
}

/** Calls `onChange` when another page of the app opens, for example by a notice: the plug-in would cover it. */
function onPageChange(onChange: () => void): () => void {
  let front: string | undefined
  return navigationRef.addListener('state', () => {
    const key = navigationRef.getCurrentRoute()?.key
    if (front && key !== front) onChange()
    front = key
  })
}

/** Tells an open plug-in what changes about its device, and closes it when the device is deleted. */
export function followOpenPlugin(): () => void {
  const holder = DynamicDeviceHolder.getInstance()
  const close = () => DynamicNavigateManager.getInstance().goBack()
  let last: Thing | undefined

  const follow = () => {
    const { deviceId } = holder
    const thing = ThingsStore.findDeviceEntityByGroupIdOrDeviceId(deviceId)
    const before = last?.deviceid === deviceId ? last : undefined
    const hasLeftHome = before?.family.familyid !== undefined && before.family.familyid !== homeStore.currentHome.id
    const isGone = before && !thing && (ThingsStore.isShownWhole || hasLeftHome)
    last = isGone ? undefined : (thing ?? before)
    untracked(() => {
      if (before && thing && before !== thing) sendChanges(before, thing)
      if (!isGone) return
      close()
      if (!hasLeftHome) toast('THING_GONE', { name: before.name }) // the user has been told already that the home is gone
    })
  }
  const stops = [
    onNativeEvent('onPluginLeft', () => holder.setDeviceId('')),
    // deleted on its own page: the user needs no message
    thingEvents.thingDeleted.listen(({ deviceid }) => deviceid === holder.deviceId && close()),
    onPageChange(() => holder.deviceId && close()),
    autorun(follow),
    reaction(
      readGroupState,
      (state) =>
        state && DynamicNavigateManager.getInstance().dispatchToBundle('QXSDK_DEVICE_DATA_CHANGE_NOTIFY', state),
      { equals: compareStructural },
    ),
  ]
  return () => stops.forEach((stop) => stop())
}
