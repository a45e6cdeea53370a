import type { HomeFile } from '../createWorld'
import { demoAccount } from './demo'

/** Describes the home "Workbench": devices that few homes have side by side. */
const describe: HomeFile = (_world, _things, _groups, deviceFiles) => {
  const benches = deviceFiles.flatMap(({ workbench }) => workbench ?? [])
  const things = benches.flatMap((bench) => bench.things)
  const groups = benches.flatMap((bench) => bench.groups ?? [])
  return [{ name: 'Workbench', owner: demoAccount.email, things, groups }]
}

export default describe
