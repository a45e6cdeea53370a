import { V2ApiPaths, type V2Path } from '../../src/connectivity/http/paths'
import { type Answer, type CloudFile, refuse } from '../http/Api'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { RequestName, SimThing, Trouble } from '../world/types'
import type { World } from '../world/World'

// What can go wrong with any answer of the cloud: it is an error, comes late, never comes, or lacks something.

/** How much the app can load of each home's list of devices. */
interface HalfHome {
  /** Only the first page of each home's list comes; the others wait. */
  isHeld?: boolean
  /** Names of the devices on that page; thirty devices without it. */
  first?: readonly string[]
}
const getHalfHome = ofWorld((): HalfHome => ({}))

/** Moves these devices to the beginning of their home's list, which is sorted by `index`. */
function putFirst({ things }: World, names: readonly string[]): void {
  const isLater = ({ itemData }: SimThing) => Number(!names.includes(itemData['name']))
  things.sort((a, b) => isLater(a) - isLater(b))
  for (const [place, thing] of things.entries()) thing.index = place + 1
}
Object.assign(panelCommands, {
  /** `{ of: 'THING', error: 500 }` refuses these requests, `{ of: 'THING' }` answers them again. */
  answers(world: World, { of, ...trouble }: Trouble & { of: RequestName }) {
    const { times: _, ...kinds } = trouble
    if (Object.values(kinds).some(Boolean)) world.troubles.set(of, trouble)
    else world.troubles.delete(of)
    world.tell('panel', {})
  },
  /** Lets the app load only the first page of each home's devices, or the rest as well. */
  halfHome(world: World, change: HalfHome) {
    if (change.first) putFirst(world, change.first)
    Object.assign(getHalfHome(world), change)
    world.tell('halfHome', {})
  },
})

/** Returns what goes wrong with this request. Counts the requests if only some are to fail. */
function takeTrouble(world: World, method: string, path: string): Trouble {
  const isMeant = (of: RequestName) =>
    of.split(' ').every((part) => part === method || V2ApiPaths[part as V2Path] === path)
  const [of, trouble] = [...world.troubles].find(([asked]) => isMeant(asked)) ?? []
  if (!of || !trouble) return {}
  if (trouble.times && !--trouble.times) world.troubles.delete(of)
  world.tell('panel', {})
  return trouble
}
/** Waits until the rest of a home may load. */
const awaitWholeHome = (world: World): Promise<void> =>
  new Promise((done) => {
    const stop = world.listen(() => {
      if (getHalfHome(world).isHeld) return
      stop()
      done()
    })
  })
/** Returns the answer without this field, wherever it occurs. */
const leaveOut = (answer: Answer, field: string): Answer =>
  JSON.parse(JSON.stringify(answer, (key, value: unknown) => (key === field ? undefined : value)))

/** Lets requests fail, come late or lack fields, as the panel or a test has set it. */
const answers: CloudFile = (api) => {
  const { world } = api
  const getAnswer = api.answer.bind(api)
  api.answer = async (region, url, request, body) => {
    const { error, isLost, delay, lacking } = takeTrouble(world, request.method!, url.pathname)
    if (isLost) return new Promise(() => undefined)
    const { isHeld, first } = getHalfHome(world)
    if (isHeld && url.pathname === V2ApiPaths.THING_PAGE) {
      if (url.searchParams.has('beginIndex')) await awaitWholeHome(world)
      else if (first) url.searchParams.set('num', String(first.length))
    }
    const answer = error ? refuse(error, 'refused on the panel') : await getAnswer(region, url, request, body)
    if (delay) await world.clock.pause(delay)
    return lacking ? leaveOut(answer, lacking) : answer
  }
}

export default answers
