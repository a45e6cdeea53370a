import { getSceneBook } from '../cloud/scenes'
import type { HomeFile } from '../createWorld'
import type { Params } from '../world/types'

const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

/** What scenes have done in the demo homes before somebody looks: enough for more than one page. */
const describe: HomeFile = (world) => {
  const book = getSceneBook(world)
  const now = world.clock.now()
  const find = (name: string) => book.scenes.find((scene) => scene['name'] === name)!
  const idOf = (name: string) => world.things.find(({ itemData }) => itemData['name'] === name)?.itemData['deviceid']
  const turn = (deviceid: string, error = 0): Params => ({
    actionType: 'device',
    deviceInfo: { deviceid, params: { switch: 'off' } },
    error,
  })
  const ran = (name: string, ago: number, operations?: Params[], triggerType = 'condition'): Params => {
    const scene = find(name)
    const done = operations ?? (scene['operations'] as Params[]).map((one) => ({ ...one, error: 0 }))
    return { operations: done, ts: now - ago, sceneName: name, sid: scene['id'], triggerType }
  }
  const showroom = world.homes.find(({ name }) => name === 'Showroom')
  const elsewhere = world.things.filter(({ itemData }) => itemData['family']?.familyid === showroom?.id).slice(0, 12)
  const yesterday = [
    ran('Quiet hours', day - hour, [turn(idOf('Kettle'), 503)]),
    ran('Good night', day, undefined, 'manual'),
    ran(
      'Everything off when we leave the house for long',
      day + 9 * hour,
      elsewhere.map(({ itemData }) => turn(itemData['deviceid'])),
      'manual',
    ),
    ran('Old favourite', day + 10 * hour, [turn('1000gone01', 405), turn(idOf('Desk lamp'))], 'manual'),
    ran('Frost warning', day + 11 * hour, []),
  ]
  const before = Array.from({ length: 30 }, (_, index) =>
    ran(index % 2 ? 'Wake up' : 'Evening light', (index + 4) * (day / 2)),
  )
  book.histories.push(...yesterday, ...before)
  return []
}

export default describe
