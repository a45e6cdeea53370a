import type { NativeCall, NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import type { World } from '../world/World'

type App = 'weChat' | 'whatsApp'

/** Worlds whose phones have these chat apps. */
const installed = { weChat: new WeakSet<World>(), whatsApp: new WeakSet<World>() }

Object.assign(panelCommands, {
  weChat: (world: World, { isInstalled }: { isInstalled: boolean }) => install(world, 'weChat', isInstalled),
  whatsApp: (world: World, { isInstalled }: { isInstalled: boolean }) => install(world, 'whatsApp', isInstalled),
})
/** Installs or removes a chat app. */
const install = (world: World, app: App, isInstalled: boolean): unknown =>
  installed[app][isInstalled ? 'add' : 'delete'](world)

/** Keeps what the app has shared, for the panel. */
function storeCard(world: World, text: string, link = ''): void {
  world.lastCard = { text, link }
  world.tell('panel', {})
}

const shareToWhatsApp = ({ world, args: [text] }: NativeCall): void => {
  if (!installed.whatsApp.has(world)) throw Object.assign(new Error('WhatsApp isn’t installed'), { code: '-1001' })
  storeCard(world, text, /https?:\S+/.exec(text)?.[0])
}

/** The native modules with which the app hands texts and cards to WeChat and WhatsApp. */
const chatApps: NativeFile = {
  WXApiModule: {
    hasInstallWXApp: ({ world }) => installed.weChat.has(world),
    /** Hands WeChat a card with the link to a shared device. */
    onPressShareByWx({ world, host, args: [shareID, account, title, description] }) {
      const query = `name=${account}&type=shareDevice&shareid=${shareID}`
      storeCard(world, `${title}: ${description}`, `http://${host}/app-share/device.html?${query}`)
    },
  },
  SocialShareModule: { shareToWhatsApp },
}

export default chatApps
