import { readWhole } from '../../../connectivity/http/failure'
import { type EnergyMember, energyRequests, type MeterHome } from '../../../connectivity/http/requests/energy'
import { sendWhole } from '../../../connectivity/http/request'
import { toList } from '../../../core/util/outside'
import { useLoaded } from '../../../ui/page/useLoaded'

/** All meters of the user, by home. */
async function loadMeters(): Promise<readonly MeterHome[]> {
  const { json } = await sendWhole(energyRequests.meters, {})
  return readWhole(json, Array.isArray).filter(({ devices }) => toList(devices).length > 0)
}

/** Groups go on naming meters that have been deleted: these are no members once the list of meters is there. */
export function useMeters() {
  const { value: homes, hasFailed, retry } = useLoaded('meters', loadMeters)
  const known = homes && new Set(homes.flatMap(({ devices }) => devices.map(({ recordId }) => recordId)))
  const findMembers = <M extends EnergyMember>(members: readonly M[] = []): M[] =>
    members.filter(({ recordId }) => !known || known.has(recordId))
  return { homes, hasFailed, retry, findMembers }
}
