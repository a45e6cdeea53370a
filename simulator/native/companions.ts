import type { NativeCall, NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import type { Params } from '../world/types'
import type { World } from '../world/World'
import { type Companions, getCompanions } from './companions/Companions'

/** Makes an operation of a function for the watch and the widget of the phone that calls. */
const withCompanions =
  (work: (companions: Companions, args: any[]) => unknown) =>
  ({ world, host, args }: NativeCall) => {
    const answer = work(getCompanions(world, host), args)
    world.tell('panel', {})
    return answer
  }
/** Makes a panel command of a function for the watch and the widget of one phone. `tell` sends an event to the app. */
const onPanel =
  (work: (companions: Companions, fields: Params, tell: (event: string, payload: unknown) => void) => unknown) =>
  async (world: World, fields: Params) => {
    const { host } = fields
    await work(getCompanions(world, host), fields, (event, payload) => world.tell('native', { event, payload, host }))
    world.tell('panel', {})
  }

let messages = 0
Object.assign(panelCommands, {
  pairWatch: onPanel((companions, { isPaired }, tell) => {
    companions.pair(isPaired)
    tell('watchPaired', isPaired)
  }),
  installCompanion: onPanel((companions, { isInstalled }, tell) => {
    companions.isInstalled = isInstalled
    tell('watchInstalled', isInstalled)
  }),
  reachWatch: onPanel((companions, { isInReach }) => (companions.isInReach = isInReach)),
  /** The companion asks the app for everything. */
  refreshWatch: onPanel((companions, _, tell) => {
    companions.answer = undefined
    tell('watchMessage', { message: { type: 'refresh' }, replyId: String(++messages) })
  }),
  touchCompanion: onPanel((companions, { client, id }) => companions.touchThing(client, id)),
  runOnWatch: onPanel((companions, { id }) => companions.runScene(id)),
  endClient: onPanel((companions, { client }) => companions.endTokens(client)),
})

const file: NativeFile = {
  WatchModule: {
    getIsPaired: ({ world, host }) => getCompanions(world, host).isPaired,
    getIsWatchAppInstalled: ({ world, host }) => getCompanions(world, host).isInstalled,
    getReachability: ({ world, host }) => getCompanions(world, host).isInReach,
    getApplicationContext: ({ world, host }) => getCompanions(world, host).context,
    updateApplicationContext: withCompanions((companions, [context]) => companions.takeContext(context)),
    sendMessage: withCompanions((companions, [context]) => {
      if (!companions.isInReach || !companions.isInstalled) throw new Error('The watch is out of reach.')
      companions.takeContext(context)
      return { error: 0 }
    }),
    replyToMessage: withCompanions((companions, [, answer]) => void (companions.answer = JSON.stringify(answer))),
  },
  GroupStorage: {
    getAll: ({ world, host }) => getCompanions(world, host).group,
    setValue: withCompanions(({ group }, [value, key]) => void (group[key] = value)),
    removeValueforKey: withCompanions(({ group }, [key]) => void delete group[key]),
  },
  GroupFileStorage: {
    saveFileData: withCompanions(({ files }, [list, name]) => void (files[name] = list)),
    removeFileDataforFileName: withCompanions(({ files }, [name]) => void delete files[name]),
  },
  iOSReactModule: {
    postCFNotification: withCompanions((companions) => companions.readFile()),
  },
}
export default file
