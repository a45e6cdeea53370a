import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { runTimers } from '../devices/timers'
import { type CloudFile, no, ok } from '../http/Api'
import type { Params, SimThing } from '../world/types'
import { World } from '../world/World'

/** A guest may change the timers only if the owner allows it. */
const mayChange = ({ itemData }: SimThing): boolean => {
  const { authority, permit = 15 } = (itemData['sharedBy'] ?? {}) as Params
  return authority?.updateTimers ?? permit > 0
}

const timers: CloudFile = (api) => {
  const { world } = api
  runTimers(world)

  world.command = (thing, params, source) =>
    'timers' in params && !mayChange(thing)
      ? { error: 406 }
      : World.prototype.command.call(world, thing, params, source)

  // With its road "tags" closed a device does as it is told, while the cloud forgets what belongs beside it.
  const merge = api['routes'].get(`POST ${V2ApiPaths.DEVICE_TAGS}`)!.handler
  api.on('POST', 'DEVICE_TAGS', (call) => {
    const thing = world.findThing(call.fields['deviceid'])
    if (thing?.closed.has('tags')) return no(500, 'the tags are closed')
    const isRefused = thing && 'disable_timers' in call.fields['tags'] && !mayChange(thing)
    return isRefused ? no(406, 'the share has no timer rights') : merge(call)
  })

  // Periods that the cloud keeps for climate devices, by device and feature
  const kept = new Map<string, { enable: boolean; spanInfo: Params }>()
  const find = ({ deviceid, feature }: Params) => {
    const key = `${deviceid} ${feature}`
    if (!kept.has(key)) kept.set(key, { enable: false, spanInfo: { timers: [] } })
    return kept.get(key)!
  }
  api.on('GET', 'DEVICE_TIMER', ({ fields }) => ok(find(fields)))
  api.on('POST', 'DEVICE_TIMER', ({ fields }) => ok(Object.assign(find(fields), { spanInfo: fields['spanInfo'] })))
  api.on('POST', 'DEVICE_TIMER_ENABLE', ({ fields }) => {
    find(fields).enable = Boolean(fields['enable'])
    return ok()
  })
}

export default timers
