import type { DeviceFile } from '../simulator/createWorld'
import type { Params } from '../src/things/templates/template'

/** What the simulator knows of the device types, and the devices in its homes. */
export const deviceFiles: DeviceFile[] = Object.values(
  import.meta.glob<DeviceFile | undefined>(['../simulator/devices/*.ts', '!**/*.test.ts'], {
    eager: true,
    import: 'default',
  }),
).filter((file) => file !== undefined) // some only help the others

/** Returns the params and tags that each type has in the simulated home. */
export function readKinds(): Map<number, { params?: Params; tags?: Params }> {
  const kinds = new Map<number, { params?: Params; tags?: Params }>(
    deviceFiles.flatMap(({ behaviours = [] }) => behaviours.map(({ uiid, params }) => [uiid, { params }])),
  )
  for (const { uiid, params, tags } of deviceFiles.flatMap(({ things = [], showroom }) => [
    ...things,
    ...(showroom?.things ?? []),
  ]))
    kinds.set(uiid, { params: { ...kinds.get(uiid)?.params, ...params }, tags })
  return kinds
}
