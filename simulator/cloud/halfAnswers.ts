import { V2ApiPaths, type V2Path } from '../../src/connectivity/http/paths'
import type { CloudFile } from '../http/Api'
import { panelCommands } from '../panel/commands'
import type { SimThing } from '../world/types'
import type { World } from '../world/World'

// Answers that are true, but not all: the first page of a home alone, or records without one of their parts.

interface Halves {
  /** Only the first page of each home comes; the others wait. */
  isHeld?: boolean
  /** What stands on that page, by name; the usual thirty without it. */
  first?: readonly string[]
  /** A list or record that answers lack, wherever it stands in them; "params", "scenes". */
  lacking?: string | undefined
  /** Only answers of this request lack it; without it all do. */
  of?: V2Path | undefined
  /** So many answers lack it; without it all do until the next change. */
  times?: number | undefined
}
const halves = new WeakMap<World, Halves>()

/** The pages of a home go by its order. */
function putFirst({ things }: World, names: readonly string[]): void {
  const isLater = ({ itemData }: SimThing) => Number(!names.includes(itemData['name']))
  things.sort((a, b) => isLater(a) - isLater(b))
  for (const [place, thing] of things.entries()) thing.index = place + 1
}
Object.assign(panelCommands, {
  halfAnswers(world: World, change: Halves) {
    if (change.first) putFirst(world, change.first)
    halves.set(world, { ...halves.get(world), ...change })
    world.tell('halves', {})
  },
})

const awaitRest = (world: World): Promise<void> =>
  new Promise((done) => {
    const stop = world.listen(() => {
      if (halves.get(world)?.isHeld) return
      stop()
      done()
    })
  })
const leaveOut = (data: unknown, lacking: string): unknown =>
  JSON.parse(JSON.stringify(data, (key, value: unknown) => (key === lacking ? undefined : value)))

const halfAnswers: CloudFile = (api) => {
  const { world } = api
  const ask = api.answer.bind(api)
  api.answer = async (region, url, request, body) => {
    const { isHeld, first } = halves.get(world) ?? {}
    if (isHeld && url.pathname === V2ApiPaths.THING_PAGE) {
      if (url.searchParams.has('beginIndex')) await awaitRest(world)
      else if (first) url.searchParams.set('num', String(first.length))
    }
    const answer = await ask(region, url, request, body)
    const half = halves.get(world)
    if (!half?.lacking || !answer.data || (half.of && url.pathname !== V2ApiPaths[half.of])) return answer
    const data = leaveOut(answer.data, half.lacking)
    if (half.times && JSON.stringify(data) !== JSON.stringify(answer.data) && !--half.times) delete half.lacking
    return { ...answer, data }
  }
}

export default halfAnswers
