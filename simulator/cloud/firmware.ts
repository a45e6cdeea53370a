import { type CloudFile, ok } from '../http/Api'
import { fanType } from '../plugins/fanModel'
import type { SimThing } from '../world/types'

/** How long a device takes to install new firmware, in ms. */
const updateTime = 20_000

/**
 * The offered firmware by device type. That of type 1 is older than the installed one, so the app must not offer it.
 */
const newest: Record<number, string> = { [fanType]: '3.10.0', 1: '1.0.9', 6: '3.6.0', 204: '3.6.0' }
/** The offered firmware by model, where it differs within a type. */
const newestOfModel: Record<string, string> = { 'TXK-H74-JN': '3.3.0' }

/** Offers new firmware, and lets devices install it. */
const firmware: CloudFile = (api) => {
  const { world } = api
  // Returns the firmware that is offered to devices.
  api.on('POST', 'DEVICE_OTA_QUERY', ({ fields }) => {
    const questions = fields['deviceInfoList'] as { deviceid: string; model: string }[]
    const otaInfoList = questions.flatMap(({ deviceid, model }) => {
      const version = newestOfModel[model] ?? newest[world.findThing(deviceid)?.itemData['extra'].uiid]
      const binList = [{ name: `${model}.bin`, size: 512_000 }]
      return version ? [{ deviceid, model, version, binList, title: version, content: ['Runs more quietly'] }] : []
    })
    return ok({ otaInfoList })
  })
  world.listen((event, payload) => {
    if (event !== 'upgrade' || world.upgradeOutcome === 'never') return
    const { thing, params } = payload as { thing: SimThing; params: { version?: string } }
    const fwVersion = params.version ?? newest[thing.itemData['extra'].uiid] // some devices find the new version by themselves
    world.clock.after(updateTime, () => world.report(thing, { fwVersion }))
  })
}

export default firmware
