import { readWhole } from '../../../connectivity/http/failure'
import { type EnergyMember, energyRequests, type MeterHome } from '../../../connectivity/http/requests/energy'
import { sendWhole } from '../../../connectivity/http/request'
import { isRecord, toList } from '../../../core/util/outside'
import { useLoaded } from '../../../ui/page/useLoaded'

/** All meters of the user, by home. */
async function loadMeters(): Promise<readonly MeterHome[]> {
  const { json } = await sendWhole(energyRequests.meters, {})
  const homes = readWhole(json, Array.isArray).filter(isRecord) as MeterHome[]
  return homes
    .map((home) => ({ ...home, devices: toList<MeterHome['devices'][number]>(home.devices).filter(isRecord) }))
    .filter(({ devices }) => devices.length > 0)
}

/** Loads all meters of the user. `findMembers` leaves out deleted meters that a group still names, once all are loaded. */
export function useMeters() {
  const { value: homes, hasFailed, retry } = useLoaded('meters', loadMeters)
  const known = homes && new Set(homes.flatMap(({ devices }) => devices.map(({ recordId }) => recordId)))
  // the cloud writes null for a group without any
  const findMembers = <M extends EnergyMember>(members?: readonly M[] | null): M[] =>
    toList<M>(members).filter((one) => isRecord(one) && (!known || known.has(one.recordId)))
  return { homes, hasFailed, retry, findMembers }
}
