import type { HomeFile } from '../createWorld'
import { demoAccount } from './demo'

/** Describes the home "Showroom": one device of each type that the demo home has no place for. */
const describe: HomeFile = (_world, _things, _groups, deviceFiles) => {
  const rooms = deviceFiles.flatMap(({ showroom }) => showroom ?? [])
  const things = rooms.flatMap((room) => room.things)
  const groups = rooms.flatMap((room) => room.groups ?? [])
  return [{ name: 'Showroom', owner: demoAccount.email, things, groups }]
}

export default describe
