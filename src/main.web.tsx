import './native/installStandIns' // must stay first: modules read NativeModules while they load
import './expectedWarnings'
import { AppRegistry } from 'react-native'
import { listenToOtherTabs } from './core/session/otherTabs.web'
import { endReadAhead, readAhead } from './core/storage/keyValue.web'
import { getKey } from './core/storage/secureStorage.web'
import type { WidgetKind } from './features/widgets/core/kinds'

const rootTag = document.getElementById('root')

/** Opens the gallery of components. It shares the page with the app, but doesn't start it. */
async function openGallery(): Promise<void> {
  const [{ default: GalleryApp }, { registerModules }, { modules }] = await Promise.all([
    import('./ui/gallery/GalleryApp'),
    import('./core/registry'),
    import('./start/modules'),
  ])
  registerModules(modules)
  AppRegistry.registerComponent('gallery', () => GalleryApp)
  AppRegistry.runApplication('gallery', { rootTag })
}

async function openApp(): Promise<void> {
  listenToOtherTabs() // first: what another tab changes after this reading is heard
  readAhead()
  void getKey()
  const [{ start }, { firstPage }] = await Promise.all([import('./start/entry'), import('./core/launch/firstPage')])
  await start() // a page that is rendered before anything is known of it would only be rendered again
  AppRegistry.runApplication('orvane', { rootTag })
  await firstPage.shown()
  endReadAhead()
}

/**
 * The programs without screens, for widgets; `app` is the app itself without its screens. A phone starts each in a memory of
 * its own, a browser under the address "/program/…".
 */
const programs: Record<string, () => Promise<unknown>> = {
  app: () => import('./start/entry').then(({ start }) => start()),
  device: () => import('./features/widgets/programs/device'),
  remote: () => import('./features/widgets/programs/remote'),
  scene: () => import('./features/widgets/programs/scene'),
  status: () => import('./features/widgets/programs/status'),
} satisfies Record<'app' | WidgetKind, unknown>
const [, folder, name] = location.pathname.split('/')
const program = folder === 'program' ? programs[name!] : undefined

// not awaited here: the app's file imports this one, and each would wait for the other
void (program ?? (folder === 'gallery' ? openGallery : openApp))()
