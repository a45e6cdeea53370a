import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import type { ScreenNavigation } from '../../core/module'
import { hasRoute } from '../../core/registry'
import { ask } from '../../things/model/askCloud'
import { reloadHome } from '../../things/model/homepage'
import type { Thing } from '../../things/model/Thing'
import { thingEvents } from '../../things/model/thingEvents'
import { findCurrent, toCurrent } from '../../things/model/useCurrentThing'
import { isOwners } from '../../things/settings/deviceRows'

/** Renames a device or group in the cloud, and shows the new name. */
export async function rename(thing: Thing, name: string): Promise<boolean> {
  if (name === toCurrent(thing).name) return true
  if (!(await ask(() => ThingHttp.renameDeviceEntity(thing, name)))) return false
  const current = findCurrent(thing)
  if (current) {
    current.setThingName(name)
    thingEvents.thingUpdated.emit(current)
  }
  reloadHome()
  return true
}

/** Opens the page for the name. Some types have their own for the owner, which also names the channels. */
export function openName(navigation: ScreenNavigation, thing: Thing, title: string): void {
  const { modifyScreen } = thing.template.settingTemplate
  if (!thing.groupThing && isOwners(thing) && modifyScreen !== 'ModifyNameScreen' && hasRoute(modifyScreen))
    return navigation.push(modifyScreen, { thing })
  navigation.push('ModifyNameScreen', {
    name: thing.name,
    title,
    onUserInputChange: (name: string) => rename(thing, name),
    isKept: (name: string) => toCurrent(thing).name === name,
  })
}
