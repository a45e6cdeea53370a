import { getSceneBook, isDue } from '../cloud/scenes'
import type { HomeFile } from '../createWorld'
import type { Params } from '../world/types'

const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

/** Lists how many ms ago the clock or the sun has started a scene the last times, the newest start first. */
function getStarts({ condition }: Params, now: number, count: number): number[] {
  const starts: number[] = []
  for (let time = Math.floor(now / minute) * minute; starts.length < count; time -= minute)
    if (condition.triggers.some((trigger: Params) => isDue(trigger, time))) starts.push(now - time)
  return starts
}

/** Past runs of the demo homes' scenes: enough for more than one page of the log. */
const describe: HomeFile = (world) => {
  const book = getSceneBook(world)
  const now = world.clock.now()
  const find = (name: string) => book.scenes.find((scene) => scene['name'] === name)!
  const idOf = (name: string) => world.things.find(({ itemData }) => itemData['name'] === name)?.itemData['deviceid']
  /** The record of an action that turned a device off, or that failed with this `error`. */
  const createOffAction = (deviceid: string, error = 0): Params => ({
    actionType: 'device',
    deviceInfo: { deviceid, params: { switch: 'off' } },
    error,
  })
  const createRun = (name: string, ago: number, operations?: Params[], triggerType = 'condition'): Params => {
    const scene = find(name)
    const done = operations ?? (scene['operations'] as Params[]).map((one) => ({ ...one, error: 0 }))
    return { operations: done, ts: now - ago, sceneName: name, sid: scene['id'], triggerType }
  }
  const listAutomaticRuns = (name: string, count: number, operations?: Params[]) =>
    getStarts(find(name), now, count).map((ago) => createRun(name, ago, operations))
  const showroom = world.homes.find(({ name }) => name === 'Showroom')
  // The devices that the long run of "Everything off …" below has turned off
  const elsewhere = world.things.filter(({ itemData }) => itemData['family']?.familyid === showroom?.id).slice(0, 12)
  const runs = [
    ...listAutomaticRuns('Quiet hours', 1, [createOffAction(idOf('Kettle'), 503)]),
    ...listAutomaticRuns('Frost warning', 1, []),
    ...listAutomaticRuns('Wake up', 15),
    ...listAutomaticRuns('Evening light', 15),
    createRun('Good night', day, undefined, 'manual'),
    createRun(
      'Everything off when we leave the house for long',
      day + 9 * hour,
      elsewhere.map(({ itemData }) => createOffAction(itemData['deviceid'])),
      'manual',
    ),
    createRun(
      'Old favourite',
      day + 10 * hour,
      [createOffAction('1000gone01', 405), createOffAction(idOf('Desk lamp'))],
      'manual',
    ),
  ]
  book.histories.push(...runs.sort((a, b) => b['ts'] - a['ts']))
  return []
}

export default describe
