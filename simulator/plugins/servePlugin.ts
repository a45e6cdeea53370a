import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import type { ServerResponse } from 'node:http'
import { strToU8, type Zippable, zipSync } from 'fflate'
import type { World } from '../world/World'
import { curtainModel, curtainType } from './curtainModel'
import { fanModel, fanType } from './fanModel'

const plugins = [
  { uiid: fanType, script: 'fan.js', model: fanModel },
  { uiid: curtainType, script: 'curtain.js', model: curtainModel },
]
type Plugin = (typeof plugins)[number]

/** What may be wrong with a plug-in's archive: its digest, its end, or the path of a file. */
export type PluginFault = 'digest' | 'cut' | 'path'

/** Packs a plug-in as the archive that the phone loads. */
function pack({ uiid, script: name, model }: Plugin, fault?: PluginFault): Uint8Array {
  const script = readFileSync(new URL(name, import.meta.url), 'utf8')
  const entries: Zippable = {
    // Its last part waits for answers, which a plain script can't.
    'index.bundle': strToU8(`(async () => {${script}})()`),
    [`uiid${uiid}.dynamic.config.json`]: strToU8(JSON.stringify(model)),
  }
  if (fault === 'path') entries['../../../settings.json'] = strToU8('{}')
  return zipSync(entries, { mtime: new Date(2026, 0, 1) })
}
const digest = (archive: Uint8Array): string => createHash('md5').update(archive).digest('hex')

/** Lists the plug-ins as the cloud does. */
export const getPluginList = (world: World, host: string) =>
  plugins.map((plugin) => ({
    uiid: plugin.uiid,
    url: `http://${host}/plugins/uiid${plugin.uiid}.zip`,
    md5: digest(pack(plugin, world.pluginFault)),
    model: plugin.model,
  }))

/** Sends the archive of a plug-in. */
export function servePlugin(world: World, response: ServerResponse, file = ''): void {
  const plugin = plugins.find(({ uiid }) => file === `uiid${uiid}.zip`) ?? plugins[0]!
  const { pluginFault: fault } = world
  const archive = pack(plugin, fault)
  if (fault === 'digest') archive[archive.length - 1]! ^= 1
  response.writeHead(200, { 'content-type': 'application/zip', 'content-length': archive.length })
  if (fault === 'cut') {
    response.write(archive.subarray(0, archive.length / 2))
    response.destroy()
  } else response.end(archive)
}
