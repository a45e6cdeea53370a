import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import type { ServerResponse } from 'node:http'
import { strToU8, type Zippable, zipSync } from 'fflate'
import type { World } from '../world/World'
import { fanModel, fanType } from './fanModel'

/** What may be wrong with a plug-in on its way to the phone. */
export type PluginFault = 'digest' | 'cut' | 'path'

function pack(fault?: PluginFault): Uint8Array {
  const script = readFileSync(new URL('fan.js', import.meta.url), 'utf8')
  const entries: Zippable = {
    // Its last part waits for answers, which a plain script can't.
    'index.bundle': strToU8(`(async () => {${script}})()`),
    [`uiid${fanType}.dynamic.config.json`]: strToU8(JSON.stringify(fanModel)),
  }
  if (fault === 'path') entries['../../../settings.json'] = strToU8('{}')
  return zipSync(entries, { mtime: new Date(2026, 0, 1) })
}
const digest = (archive: Uint8Array): string => createHash('md5').update(archive).digest('hex')

/** What the cloud says of the types that plug-ins serve. */
export const getPluginList = (world: World, host: string) => [
  {
    uiid: fanType,
    url: `http://${host}/plugins/uiid${fanType}.zip`,
    md5: digest(pack(world.pluginFault)),
    model: fanModel,
  },
]

export function servePlugin(world: World, response: ServerResponse): void {
  const { pluginFault: fault } = world
  const archive = pack(fault)
  if (fault === 'digest') archive[archive.length - 1]! ^= 1
  response.writeHead(200, { 'content-type': 'application/zip', 'content-length': archive.length })
  if (fault === 'cut') {
    response.write(archive.subarray(0, archive.length / 2))
    response.destroy()
  } else response.end(archive)
}
