import { I18n } from '../../core/texts/I18n'
import { joinList } from '../../core/util/words'
import type { GroupEntity } from './GroupEntity'
import { isStateCurrent } from './stateAge'
import type { Thing } from './Thing'
import { ThingsStore } from './ThingsStore'

/** A device, by its record or its id; or a part of one, such as a probe, that can fail by itself. */
type Source = Thing | string | { readonly name: string; readonly isStateCurrent: boolean }

/** How many of the devices that something relies on respond, with the names of those that don't. */
export interface Reliance {
  /** 'none' also if there are no such devices. */
  readonly responding: 'all' | 'some' | 'none'
  readonly missing: readonly string[]
}

function readSource(source: Source): { name: string; isStateCurrent: boolean } | undefined {
  if (typeof source === 'object' && 'isStateCurrent' in source) return source
  const thing = typeof source === 'string' ? ThingsStore.findDeviceEntityById(source) : source
  return thing && { name: thing.name, isStateCurrent: isStateCurrent(thing) }
}

/**
 * Returns which devices respond, of those that something relies on: the sensors of an alarm mode, the thermometer of a
 * thermostat, the members of a group. A page that shows "Armed" or "Off above 25 ℃" has to say if they don't. Devices that may
 * still be loading don't count as missing, and deleted ones are ignored.
 */
export function reliesOn(sources: readonly Source[]): Reliance {
  const known = sources.flatMap((source) => readSource(source) ?? [])
  const missing = known.filter((one) => !one.isStateCurrent).map(({ name }) => name)
  if (!ThingsStore.isKnownWhole && known.length < sources.length)
    return { responding: missing.length ? 'some' : 'all', missing }
  return { responding: missing.length === known.length ? 'none' : missing.length ? 'some' : 'all', missing }
}

/** Names the devices that don't respond: "No word from Back door and Cellar". Empty while all respond. */
export const describeMissing = ({ missing }: Reliance): string =>
  missing.length ? I18n.t('RELIED_SILENT', { names: joinList(missing) }) : ''

/** `describeMissing` for the members of a group, as a silent one may have another state; empty if all are silent. */
export const describeSilentMembers = (thing: Thing): string =>
  thing.groupThing && isStateCurrent(thing) ? describeMissing(reliesOn((thing as GroupEntity).deviceList)) : ''
