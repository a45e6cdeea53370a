/*
 * Keeps a flag for each world, set by a panel command and read by the app's native call; worlds
 * are held weakly, so they can be freed.
 */
import type { NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import type { World } from '../world/World'

/** Phones on which the app stands beside ours. */
const installed = new WeakSet<World>()

Object.assign(panelCommands, {
  weChat: (world: World, { isInstalled }: { isInstalled: boolean }) =>
    isInstalled ? installed.add(world) : installed.delete(world),
})

const weChat: NativeFile = { WXApiModule: { hasInstallWXApp: ({ world }) => installed.has(world) } }

export default weChat
