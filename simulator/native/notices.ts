import type { PushPayload } from '../../src/native/push'
import type { NativeCall, NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { World } from '../world/World'

/** The state of the phone's push services. */
interface PushState {
  /** The names under which the phone gets notices. */
  aliases: Set<string>
  /** A notice that was touched while the app wasn't running. It starts the app. */
  kept?: PushPayload
  /** The services don't answer, as on a phone without a network. */
  isSilent: boolean
}
export const getPushState = ofWorld((): PushState => ({ aliases: new Set(), isSilent: false }))
Object.assign(panelCommands, {
  /** Lets the next start of the app find a notice that the user has touched. */
  keepNotice: (world: World, { payload }: { payload: PushPayload }) => void (getPushState(world).kept = payload),
  /** Lets the push services answer nothing, or answer again. */
  silentPush: (world: World, { isSilent }: { isSilent: boolean }) => void (getPushState(world).isSilent = isSilent),
})

const addAlias = ({ world, args: [alias] }: NativeCall) => void (alias && getPushState(world).aliases.add(alias))
/** Removes a name, unless the push services are silent. */
const removeAlias = ({ world, args: [alias] }: NativeCall): unknown => {
  const { aliases, isSilent } = getPushState(world)
  if (isSilent) return new Promise(() => undefined)
  aliases.delete(alias)
  return true
}
/** Tells the panel that the app is ready for notices. */
function noteReady(world: World): void {
  if (world.takesNotices) return
  world.takesNotices = true
  world.tell('panel', {})
}

/** The modules with which Android and iPhones register the app for notices, and hand over the one that started it. */
const notices: NativeFile = {
  /** Notices on Android. */
  PushModule: {
    addUserAlias: addAlias,
    clearAlias: removeAlias,
    /** The notice that has started the app. */
    getPushCacheData({ world }) {
      noteReady(world)
      const { kept } = getPushState(world)
      return kept ? JSON.stringify(kept) : ''
    },
    clearPushCacheData: ({ world }) => void (getPushState(world).kept = undefined),
  },
  /** Notices on iPhones. */
  RNUPush: {
    setAlias: addAlias,
    removeAlias: removeAlias,
    /** The app is ready: hands it the notice that has started it. */
    activePushMessage({ world, emit }) {
      noteReady(world)
      const state = getPushState(world)
      if (state.kept) emit('PUSH_MANAGER_RECEIVE_MESSAGE', state.kept)
      state.kept = undefined
    },
  },
  /** A further push service of the phone, which gets the user's name when it starts. */
  PushServiceModule: { initUMengSDK: addAlias },
}

export default notices
