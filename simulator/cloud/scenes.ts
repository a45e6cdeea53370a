import { type ExpressionTerm, readTerms } from '../../src/things/scenes/sceneContract'
import { describeForScenes, isRelevant } from '../devices/readings'
import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { Account, Params, SimHome, SimThing } from '../world/types'
import type { Change, World } from '../world/World'
import { findForHome } from './sharing'

const minute = 60_000
const day = 24 * 60

/** Returns the minutes of the day and the weekday (1 is Sunday) in a time zone, given as hours east of UTC. */
const getLocalTime = (time: number, zone = 0) => {
  const local = new Date(time + zone * 60 * minute)
  return { day: local.getUTCDay() + 1, minutes: local.getUTCHours() * 60 + local.getUTCMinutes() }
}
/** Returns the time by the sundial. The simulated sun rises at 6 and sets at 18, all year. */
const getSunTime = (time: number, longitude = 0) => getLocalTime(time, longitude / 15)

/** Whether a time range of a scene includes this time. */
function isInWindow(range: Params, time: number): boolean {
  const { optTime, week = [], zone, sunRange = {} } = range
  const now = getLocalTime(time, zone)
  if (optTime === 'any') return week.includes(now.day)
  const { startOffsetMinutes = 0, endOffsetMinutes = 0, location = '0' } = sunRange
  const [from, to, minutes] = {
    range: [range['startHour'] * 60 + range['startMin'], range['endHour'] * 60 + range['endMin'], now.minutes],
    day: [360 + startOffsetMinutes, 1080 + endOffsetMinutes, getSunTime(time, parseFloat(location)).minutes],
    night: [1080 + startOffsetMinutes, 360 + endOffsetMinutes, getSunTime(time, parseFloat(location)).minutes],
  }[optTime as string] ?? [0, 0, 0]
  if (from! < to!) return week.includes(now.day) && minutes! >= from! && minutes! < to!
  // after midnight, the day before counts
  return minutes! < to! ? week.includes(now.day === 1 ? 7 : now.day - 1) : week.includes(now.day) && minutes! >= from!
}

/** Reads a value such as `switches[0].switch` from a device's state. */
const readPath = (params: Params, path: string): any =>
  path.split(/[.[\]]+/).reduce<any>((value, name) => (name ? value?.[name] : value), params)
const isPlain = (value: unknown) => typeof value === 'number' || typeof value === 'string'
/** Compares a device's value with that of an expression. */
const comparisons: Record<ExpressionTerm['sign'], (a: any, b: any) => boolean> = {
  // Texts and numbers stand for each other: a reported 2 is '2', and plug-ins write their texts without quotes.
  '==': (a, b) => (isPlain(a) && isPlain(b) ? String(a) === String(b) : (a ?? null) === b),
  '!=': (a, b) => (a ?? null) !== b,
  '>': (a, b) => Number(a) > Number(b),
  '<': (a, b) => Number(a) < Number(b),
  '>=': (a, b) => Number(a) >= Number(b),
  '<=': (a, b) => Number(a) <= Number(b),
}
const areTrue = (terms: ExpressionTerm[], params: Params) =>
  terms.every(({ key, sign, value }) => comparisons[sign](readPath(params, key), value))
/** Reads the alternatives of an expression such as "a==1&&b==2||c==3". */
const readAlternatives = (expression: string) => expression.split('||').map(readTerms)

/** Whether this change is what a trigger waits for. */
export function isReported(world: World, { deviceid, expression }: Params, change: Change): boolean {
  const thing = world.findThing(deviceid)
  if (!thing) return false
  const state = { ...thing.itemData['params'], ...(change.thing === thing && change.params) }
  return readAlternatives(expression).some(
    (terms) => isRelevant(terms, thing, change) && areTrue(terms, describeForScenes(world, thing, state, terms)),
  )
}

/** The numbers with which histories name a scene as the cause of a change, by how the scene was started. */
const causes: Record<string, number> = { manual: 3001, condition: 3002, scene: 3002, nfc: 3005 }

/** Something that may start an automation. */
type Event = { change: Change } | { time: number } | { scene: string }

/** The cloud's scenes: which users may see them, and how they run. */
export class SceneBook {
  readonly scenes: Params[] = []
  readonly histories: Params[] = []
  /** The ids of the scenes that are running. */
  private readonly running = new Set<string>()
  /** The places that members of a home, who don't own it, have given its scenes in their own lists. */
  private readonly placesOfMembers = new Map<string, number>()
  /** The last minute for which timers were checked, since 1970. */
  private lastMinute: number

  constructor(private readonly world: World) {
    this.lastMinute = Math.floor(world.clock.now() / minute)
    world.listen((event, change: Change) => event === 'change' && this.runStarted({ change }))
    world.clock.every(minute / 4, () => {
      const now = Math.floor(world.clock.now() / minute)
      while (this.lastMinute < now) this.runStarted({ time: ++this.lastMinute * minute })
    })
  }

  add(home: SimHome, fields: Params): Params {
    const index = Math.min(0, ...this.scenes.map((scene) => scene['index'])) - 1
    const scene = {
      id: this.world.createId(),
      handlerType: null,
      controller: null,
      ...fields,
      familyid: home.id,
      index,
    }
    this.scenes.push(scene)
    return scene
  }
  find(id: string): Params | undefined {
    return this.scenes.find((scene) => scene['id'] === id)
  }
  getScenesOf(account: Account): Params[] {
    const homes = this.world.getHomes(account)
    return this.scenes
      .flatMap((scene): Params[] => {
        const home = homes.find(({ id }) => id === scene['familyid'])
        const index = this.placesOfMembers.get(`${account.apikey} ${scene['id']}`) ?? scene['index']
        return home ? [{ ...scene, familyName: home.name, index }] : []
      })
      .sort((a, b) => a['index'] - b['index'])
  }
  /** Sorts the user's list of scenes as these ids are. */
  sort(account: Account, ids: readonly string[]): void {
    const scenes = this.getScenesOf(account)
    const sorted = ids.flatMap((id) => scenes.find((scene) => scene['id'] === id) ?? [])
    const places = sorted.map(({ index }) => index as number).sort((a, b) => a - b)
    sorted.forEach(({ id, familyid }, place) => {
      const isOwn = this.world.findHome(account, familyid)!.owner === account.apikey
      if (isOwn) this.find(id)!['index'] = places[place]
      else this.placesOfMembers.set(`${account.apikey} ${id}`, places[place]!)
    })
  }
  private findThing({ familyid }: Params, id: string): SimThing | undefined {
    return findForHome(this.world, familyid, id)
  }

  /** Runs the automations that this event starts. */
  private runStarted(event: Event): void {
    for (const scene of this.scenes) {
      const { condition, optRanges = [] } = scene
      if (!condition?.triggers || condition.disable) continue
      const isStarted = condition.triggers.some((trigger: Params) => this.waitsFor(scene, trigger, event))
      const isMet = condition.type === 'or' || condition.triggers.every((one: Params) => this.isTrue(scene, one, event))
      const isInside = (range: Params) => isInWindow(range, this.world.clock.now())
      const isOpen = !optRanges.length || optRanges.some(isInside)
      if (isStarted && isMet && isOpen) this.run(scene, 'condition')
    }
  }
  /** Whether this trigger waits for the event. */
  private waitsFor(scene: Params, trigger: Params, event: Event): boolean {
    const { triggerType, deviceInfo, otherSceneInfo } = trigger
    if ('scene' in event) return triggerType === 'scene' && otherSceneInfo.id === event.scene
    if ('time' in event) return isDue(trigger, event.time)
    if (triggerType !== 'device' || !this.findThing(scene, deviceInfo.deviceid)) return false
    return isReported(this.world, deviceInfo, event.change)
  }
  /** Whether a condition is true, also if another event has started the scene. */
  private isTrue(scene: Params, trigger: Params, event: Event): boolean {
    if (trigger['triggerType'] !== 'device') return this.waitsFor(scene, trigger, event)
    const thing = this.findThing(scene, trigger['deviceInfo'].deviceid)
    if (!thing) return false
    const state = thing.itemData['params']
    return readAlternatives(trigger['deviceInfo'].expression).some((terms) =>
      areTrue(terms, describeForScenes(this.world, thing, state, terms)),
    )
  }

  /**
   * Runs the actions in order, with the pauses between. Actions of local devices are left to the app. Returns the first
   * error of the actions before a pause.
   */
  run(scene: Params, triggerType: string): number {
    const id: string = scene['id']
    if (this.running.has(id)) return 0 // two scenes may start each other
    this.running.add(id)
    const done: Params[] = []
    const next = (place: number): void => {
      const operation = scene['operations'][place]
      if (!operation) return end()
      if (operation.actionType !== 'localDevice') done.push({ ...operation, error: this.runAction(scene, operation) })
      const pause = operation.actionType === 'delay' ? operation.delayInfo.seconds * 1000 : 0
      if (pause) this.world.clock.after(pause, () => next(place + 1))
      else next(place + 1)
    }
    const end = () => {
      this.running.delete(id)
      const ts = this.world.clock.now()
      this.histories.unshift({ operations: done, ts, sceneName: scene['name'], sid: id, triggerType })
      this.world.tell('sceneRun', { scene, hasFailed: done.some(({ error }) => error) })
      this.runStarted({ scene: id })
    }
    this.world.because(causes[triggerType] ?? causes['manual']!, () => next(0))
    return done.find(({ error }) => error)?.['error'] ?? 0
  }
  /** Carries out one action of a scene, and returns its error or 0. */
  private runAction(scene: Params, { actionType, deviceInfo, deviceGroupInfo, sceneInfo }: Params): number {
    if (actionType === 'device') return this.commandAll([this.findThing(scene, deviceInfo.deviceid)], deviceInfo.params)
    if (actionType === 'deviceGroup') {
      const group = this.findThing(scene, deviceGroupInfo.groupId)
      return group ? this.commandAll(this.world.getMembers(group), deviceGroupInfo.params) : 405
    }
    if (actionType !== 'scene') return 0
    const target = this.find(sceneInfo.id)
    const ownerOf = ({ familyid }: Params) => this.world.homes.find(({ id }) => id === familyid)?.owner
    if (!target || ownerOf(target) !== ownerOf(scene)) return 405
    if (sceneInfo.action === 'operate') this.run(target, 'scene')
    else Object.assign(target['condition'] ?? target['nfc'] ?? {}, { disable: sceneInfo.action === 'disable' })
    return 0
  }
  /** Sends a command to several devices; returns their first error, or 0. */
  private commandAll(things: (SimThing | undefined)[], params: Params): number {
    const errors = things.map((thing) => (thing ? this.world.command(thing, params).error : 405))
    return errors.find(Boolean) ?? 0
  }
}

function isTimerDue({ type, timestamp, days, hour, minute: minutes, zone }: Params, time: number): boolean {
  if (type !== 'dayOfWeek') return Math.floor(timestamp / minute) * minute === time
  const now = getLocalTime(time, zone)
  return days.includes(now.day) && now.minutes === hour * 60 + minutes
}
function isSunDue({ type, offsetMinutes = 0, location }: Params, time: number): boolean {
  const event = (type === 'sunrise' ? 360 : 1080) + offsetMinutes
  return getSunTime(time, location?.longitude).minutes === (event + day) % day
}

/** Whether the clock or the sun starts a scene in this minute. */
export const isDue = ({ triggerType, timerInfo, sunInfo }: Params, time: number): boolean =>
  triggerType === 'timer' ? isTimerDue(timerInfo, time) : triggerType === 'sun' && isSunDue(sunInfo, time)

/** Whether no hub reaches a Matter device, as set on the panel. */
const getMatterReach = ofWorld(() => ({ noHubs: false }))
Object.assign(panelCommands, {
  matterHubs: (world: World, { noHubs }: { noHubs: boolean }) => void (getMatterReach(world).noHubs = noHubs),
})
/** Hubs that also have a Matter radio. */
const hubs = ['10009a0066', '10009a0067']
/** Answers which hubs can reach Matter devices. */
function sendMatterHubs({ world, fields }: Call): Answer {
  const found = getMatterReach(world).noHubs ? [] : hubs.flatMap((id) => world.findThing(id)?.itemData ?? [])
  const isAsked = String(fields['includeOfflineHub']) === 'true'
  const wanted = found.filter((one) => isAsked || one['online'])
  return ok({ hubs: wanted.map(({ deviceid, name, online }) => ({ deviceid, name, online })) })
}

/** Returns the scenes of a simulated world. */
export const getSceneBook = ofWorld((world) => new SceneBook(world))

const kinds = ['manual', 'condition', 'nfc'] as const
/** How many scenes of a kind are sent at once. */
const pageSize = 15
/** Drops the fields that come with every request and don't belong to the scene. */
const readScene = ({ os, model, romVersion, appVersion, ...fields }: Params): Params => fields

/** Fields that the cloud sets itself. An update replaces all others. */
const ownFields = ['id', 'familyid', 'index', 'handlerType', 'controller']
/** Replaces the fields of a scene by those that an app has sent. */
function replaceFields(scene: Params, sent: Params): void {
  for (const field of Object.keys(scene)) if (!(field in sent) && !ownFields.includes(field)) delete scene[field]
  Object.assign(scene, { controller: null }, sent)
}

/** Wraps a request's handler: passes it the scene that the request names. Only the home's owner may change it. */
const withScene =
  (work: (call: Call, scene: Params) => Answer, isChange = true) =>
  (call: Call): Answer => {
    const scene = getSceneBook(call.world).find(call.fields['id'])
    const home = scene && call.world.findHome(call.account, scene['familyid'])
    if (!home) return refuse(405, 'no such scene')
    return isChange && home.owner !== call.account.apikey ? refuse(406, 'no permission') : work(call, scene)
  }

/** Turns a run into the form of the older log: the scene as it was, with each command and its answer. */
const toOlderForm = (scene: Params, { operations, ts }: Params): Params => ({
  sceneRec: { ...scene, updateTime: new Date(ts).toISOString() },
  operations: (operations as Params[])
    .filter(({ actionType }) => actionType === 'device')
    .map(({ deviceInfo, error }) => ({
      request: JSON.stringify(deviceInfo),
      response: JSON.stringify({ error, deviceid: deviceInfo.deviceid }),
    })),
})

/** Stores the users' scenes, and runs them. */
const scenes: CloudFile = (api) => {
  const book = getSceneBook(api.world)
  /** The scenes that each user has chosen for a watch. */
  const ofWatch = new Map<string, string[]>()
  // Lists all scenes of the user, a page at a time.
  api.on('POST', 'SMART_SCENE_V2_MY_SCNE', ({ account, fields: { page, size } }) =>
    ok({ scenes: book.getScenesOf(account).slice(page * size, (page + 1) * size) }),
  )
  // Lists scenes by kind, and those that the watch shows.
  api.on('POST', 'SMART_SCENE_LIST_V2', ({ account, fields }) => {
    const all = book
      .getScenesOf(account)
      .filter(({ familyid }) => !fields['familyid'] || familyid === fields['familyid'])
    const pages = kinds
      .filter((kind) => fields[kind])
      .map((kind) => {
        const rest = all.filter(({ sceneType, index }) => sceneType === kind && index > fields[kind].beginIndex)
        return [`${kind}Scenes`, rest.slice(0, pageSize)]
      })
    const chosen = ofWatch.get(account.apikey)
    const watch = fields['iwatch'] && {
      iwatchScenes: chosen
        ? chosen.flatMap((id) => all.find((scene) => scene['id'] === id) ?? [])
        : all.filter(({ sceneType }) => sceneType === 'manual').slice(0, 3),
    }
    return ok({ ...Object.fromEntries(pages), ...watch })
  })
  // Adds a scene.
  api.on('POST', 'SMART_SCENE_V2', ({ world, account, fields }) => {
    const home = world.findHome(account, fields['familyid'])
    if (home?.owner !== account.apikey) return refuse(406, 'no permission')
    const { id, index, handlerType, controller } = book.add(home, readScene(fields))
    return ok({ id, index, handlerType, controller })
  })
  api.on(
    'PUT',
    'SMART_SCENE_V2',
    withScene(({ fields }, scene) => {
      replaceFields(scene, readScene(fields))
      return ok({ handlerType: scene['handlerType'] })
    }),
  )
  api.on(
    'DELETE',
    'SMART_SCENE_V2',
    withScene((_, scene) => {
      book.scenes.splice(book.scenes.indexOf(scene), 1)
      return ok()
    }),
  )
  // Changes the order of scenes.
  api.on('POST', 'SMART_SCENE_V2_SORTS', ({ account, fields: { idList } }) => {
    book.sort(account, idList)
    return ok()
  })
  api.on('GET', 'MATTER_REACHABLE_HUBS', sendMatterHubs)
  // Creates an id for an NFC tag that starts a scene.
  api.on('GET', 'GET_SMARTSCENE_OBJECTID', ({ world }) => ok({ objectId: world.createId() }))
  const execute = withScene((_, scene) => {
    const error = book.run(scene, 'manual')
    return error ? refuse(error, 'an action has failed') : ok()
  }, false)
  api.on('POST', 'SMART_SCENE_V2_EXCUTE', execute)
  // Lists the runs of one scene.
  api.on(
    'POST',
    'SMART_SCENE_V2_GET_HISTORY',
    withScene(({ fields: { num, from } }, scene) => {
      const runs = book.histories.filter(({ sid, ts }) => sid === scene['id'] && ts < from)
      return ok({ histories: runs.slice(0, num).map((run) => toOlderForm(scene, run)) })
    }, false),
  )
  // Lists the runs of all scenes.
  api.on('POST', 'SMART_SCENE_V2_GET_HISTORY_NEW', ({ account, fields: { num, from } }) => {
    const own = new Set(book.getScenesOf(account).map(({ id }) => id))
    const older = book.histories.filter(({ sid, ts }) => own.has(sid) && (!from || ts < from))
    return ok({ histories: older.slice(0, num) })
  })
  // Stores which scenes the user’s watch shows.
  api.on('POST', 'SCENE_EXTRA_SETTTING', ({ account, fields }) => {
    ofWatch.set(account.apikey, fields['sceneList'])
    return ok()
  })
}

export default scenes
