import type { NativeCall, NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import type { Params } from '../world/types'
import type { World } from '../world/World'
import { type Companions, getCompanions } from './companions/Companions'

/** Wraps an operation of the app: passes it the watch and the widget of this phone. */
const withCompanions =
  (work: (companions: Companions, args: any[]) => unknown) =>
  ({ world, host, args }: NativeCall) => {
    const answer = work(getCompanions(world, host), args)
    world.tell('panel', {})
    return answer
  }
/** Wraps a command of the panel: passes it the watch and the widget of one phone. `notify` sends an event to the app. */
const forPanel =
  (work: (companions: Companions, fields: Params, notify: (event: string, payload: unknown) => void) => unknown) =>
  async (world: World, fields: Params) => {
    const { host } = fields
    await work(getCompanions(world, host), fields, (event, payload) => world.tell('native', { event, payload, host }))
    world.tell('panel', {})
  }

let lastMessageId = 0
Object.assign(panelCommands, {
  pairWatch: forPanel((companions, { isPaired }, notify) => {
    companions.pair(isPaired)
    notify('watchPaired', isPaired)
  }),
  /** Installs the app's companion on the watch, or removes it. */
  installCompanion: forPanel((companions, { isInstalled }, notify) => {
    companions.isInstalled = isInstalled
    notify('watchInstalled', isInstalled)
  }),
  /** Brings the watch into the phone's reach, or out of it. */
  reachWatch: forPanel((companions, { isInReach }) => (companions.isInReach = isInReach)),
  /** The companion asks the app for everything. */
  refreshWatch: forPanel((companions, _, notify) => {
    companions.answer = undefined
    notify('watchMessage', { message: { type: 'refresh' }, replyId: String(++lastMessageId) })
  }),
  /** Toggles a device, as if the user had touched it on the watch or in the widget. */
  touchCompanion: forPanel((companions, { client, id }) => companions.touchThing(client, id)),
  /** Runs a scene, as if the user had touched it on the watch. */
  runOnWatch: forPanel((companions, { id }) => companions.runScene(id)),
  /** Signs the watch or the widget out: the cloud refuses its tokens from now on. */
  endClient: forPanel((companions, { client }) => companions.endTokens(client)),
})

/** The phone's modules for its watch, its today widget and its voice commands. */
const file: NativeFile = {
  WatchModule: {
    getIsPaired: ({ world, host }) => getCompanions(world, host).isPaired,
    getIsWatchAppInstalled: ({ world, host }) => getCompanions(world, host).isInstalled,
    getReachability: ({ world, host }) => getCompanions(world, host).isInReach,
    /** The data that the app has stored for the watch. `updateApplicationContext` replaces it. */
    getApplicationContext: ({ world, host }) => getCompanions(world, host).context,
    updateApplicationContext: withCompanions((companions, [context]) => companions.takeContext(context)),
    /** Sends the watch new data at once. Fails if the watch is out of reach. */
    sendMessage: withCompanions((companions, [context]) => {
      if (!companions.isInReach || !companions.isInstalled) throw new Error('The watch is out of reach.')
      companions.takeContext(context)
      return { error: 0 }
    }),
    /** Answers a question of the watch. */
    replyToMessage: withCompanions((companions, [, answer]) => void (companions.answer = JSON.stringify(answer))),
  },
  /** Values that the app shares with its today widget. */
  GroupStorage: {
    getAll: ({ world, host }) => getCompanions(world, host).group,
    setValue: withCompanions(({ group }, [value, key]) => void (group[key] = value)),
    removeValueforKey: withCompanions(({ group }, [key]) => void delete group[key]),
  },
  /** Files that the app shares with its today widget. */
  GroupFileStorage: {
    saveFileData: withCompanions(({ files }, [list, name]) => void (files[name] = list)),
    removeFileDataforFileName: withCompanions(({ files }, [name]) => void delete files[name]),
  },
  iOSReactModule: {
    /** Tells the today widget that its file has changed. */
    postCFNotification: withCompanions((companions) => companions.readFile()),
  },
}
export default file
