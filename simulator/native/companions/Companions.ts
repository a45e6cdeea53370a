import { type V2Path, V2ApiPaths } from '../../../src/connectivity/http/paths'
import { StorageKeys } from '../../../src/core/storage/StorageKeys'
import { ofWorld } from '../../world/ofWorld'
import { mergeState } from '../../world/merge'
import type { Params } from '../../world/types'
import type { World } from '../../world/World'

/** A thing or scene as the watch or the widget shows it. */
interface Shown {
  id: string
  name: string
  isOn?: boolean
  isOffline?: boolean
}
/** What the panel shows of the watch and the widget. Of tokens it shows only the last four characters. */
export interface CompanionState {
  /** Whether the phone has a watch, whether the app is installed on it, and whether it is near the phone. */
  isPaired: boolean
  isInstalled: boolean
  isInReach: boolean
  watch: { user?: string; token: string; seq?: number; things: Shown[]; scenes: Shown[] }
  /** The app's last answer to the watch. */
  answer?: string
  /** Why the last touch did nothing. */
  failure?: string
  todayWidget: { isSignedIn: boolean; token: string; things: Shown[] }
  /** How many scenes have words for the phone's assistant. */
  spoken: number
}

const maskToken = (token = ''): string => token && `…${token.slice(-4)}`
/** Whether a device or one of its channels is on. */
const isOn = ({ switch: word, switches = [] }: Params = {}): boolean =>
  word === 'on' || (switches as Params[]).some((channel) => channel['switch'] === 'on')
const toShown = ({ thingId, name, params, online }: Params): Shown => ({
  id: thingId,
  name,
  isOn: isOn(params),
  isOffline: online === false,
})
/** Returns the params that toggle a device with all its channels. */
function getToggled(params: Params): Params {
  const word = isOn(params) ? 'off' : 'on'
  const { switches } = params
  return switches ? { switches: switches.map((one: Params) => ({ ...one, switch: word })) } : { switch: word }
}

/** The watch and the today widget of one iPhone, with the data that the app has stored for them. */
export class Companions {
  /** See `CompanionState`. */
  isPaired = false
  isInstalled = false
  isInReach = true
  /** The data that the app has sent to the watch. */
  context: Params = {}
  /** The data that the watch shows now. */
  private face: Params = {}
  answer?: string
  private failure?: string
  /** Storage that the app shares with the widget. */
  readonly group: Record<string, unknown> = {}
  /** The files that the app writes for the widget, by name. */
  files: Record<string, Params[]> = {}
  /** The devices that the widget shows, since it last read its file. */
  private things: Params[] = []
  private readonly world: World
  private readonly host: string

  constructor(world: World, host: string) {
    this.world = world
    this.host = host
  }

  /** Takes over the app's data for the watch. Older data is ignored, as messages may overtake each other. */
  takeContext(context: Params): void {
    if (!this.isPaired || !this.isInstalled || context['seq'] < this.context['seq']) return
    this.context = context
    this.face = structuredClone(context)
    this.failure = undefined
  }
  /** Lets the widget read its file again. */
  readFile(): void {
    this.things = structuredClone(this.files['TodayWidgetThings.txt'] ?? [])
  }
  /** Pairs a new watch, or unpairs the present one. */
  pair(isPaired: boolean): void {
    this.isPaired = isPaired
    if (isPaired) return
    this.isInstalled = false
    this.context = this.face = {}
  }

  /** The signed-in user as the app has stored them for the widget. */
  private get widgetUser(): Params | undefined {
    return this.group[StorageKeys.APP_GROUP_USER_TODAY_WIDGET_AT_RT] as Params | undefined
  }
  /** Returns the tokens with which the watch or the widget asks the cloud. */
  private getTokens(client: 'watch' | 'todayWidget'): { at: string; rt: string } {
    const { accessToken: at, refreshToken: rt } = this.widgetUser ?? {}
    return client === 'watch' ? (this.face['userInfo'] ?? {}) : { at, rt }
  }
  /** Lets the cloud refuse the client's tokens from now on. */
  endTokens(client: 'watch' | 'todayWidget'): void {
    const { at, rt } = this.getTokens(client)
    for (const token of [at, rt]) this.world.tokens.end(token)
  }

  /** Sends a request of the watch or the widget to the cloud, over the phone's network. */
  private async post(client: 'watch' | 'todayWidget', path: V2Path, fields: Params): Promise<boolean> {
    const { userRegion } = (client === 'watch' ? this.face['userInfo'] : this.widgetUser) ?? {}
    const headers = { 'content-type': 'application/json', authorization: `Bearer ${this.getTokens(client).at}` }
    const init = { method: 'POST', headers, body: JSON.stringify(fields) }
    const { error } = this.world.isOffline(this.host)
      ? { error: 'no network' }
      : await fetch(`http://${this.host}/region/${userRegion}${V2ApiPaths[path]}`, init)
          .then((reply) => reply.json() as Promise<{ error: number }>)
          .catch((failure: Error) => ({ error: failure.message }))
    this.failure = error ? `The cloud refused: ${error}` : undefined
    this.world.tell('panel', {})
    return !error
  }
  /** Toggles a device, as after a touch on the watch or the widget. */
  async touchThing(client: 'watch' | 'todayWidget', id: string): Promise<void> {
    const list: Params[] = client === 'watch' ? (this.face['deviceList'] ?? []) : this.things
    const thing = list.find(({ thingId }) => thingId === id)
    if (!thing) return
    const params = getToggled(thing['params'])
    const mark = client === 'watch' && { zyx_watch_control: true }
    const fields = { type: thing['isGroup'] ? 2 : 1, id, params: { ...params, ...mark } }
    if (await this.post(client, 'UPDATE_DEVICE_STATUS', fields)) thing['params'] = mergeState(thing['params'], params)
    this.world.tell('panel', {})
  }
  /** Runs a scene, as after a touch on the watch. */
  async runScene(id: string): Promise<void> {
    await this.post('watch', 'SMART_SCENE_V2_EXCUTE', { id, localDevice: true })
  }

  /** Returns what the panel shows of the watch and the widget. */
  describe(): CompanionState {
    const { isPaired, isInstalled, isInReach, face, answer, failure, widgetUser } = this
    const { userInfo = {}, deviceList = [], sceneList = [], seq } = face
    const voice = (this.group[StorageKeys.APP_GROUP_SCENE_SIRI_LIST] ?? {}) as Record<string, object[]>
    return {
      isPaired,
      isInstalled,
      isInReach,
      answer,
      failure,
      watch: {
        user: userInfo.apikey && (userInfo.name || userInfo.email || userInfo.phoneNumber || 'Guest'),
        token: maskToken(userInfo.at),
        seq,
        things: deviceList.map(toShown),
        scenes: sceneList.map(({ id, name }: Params) => ({ id, name })),
      },
      todayWidget: {
        isSignedIn: Boolean(widgetUser),
        token: maskToken(widgetUser?.['accessToken']),
        things: this.things.map(toShown),
      },
      spoken: Object.values(voice).filter((entries) => entries.length).length,
    }
  }
}

const getPhones = ofWorld(() => new Map<string, Companions>())
/** Returns the watch and the widget of a phone, by the host of its app. */
export function getCompanions(world: World, host = ''): Companions {
  const phones = getPhones(world)
  if (!phones.has(host)) phones.set(host, new Companions(world, host))
  return phones.get(host)!
}
/** Returns what the panel shows of the watches and widgets, by the hosts of the phones' apps. */
export const describeCompanions = (world: World): Record<string, CompanionState> =>
  Object.fromEntries([...getPhones(world)].map(([host, companions]) => [host, companions.describe()]))
