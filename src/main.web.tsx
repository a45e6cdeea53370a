import './native/installStandIns' // must stay first: modules read NativeModules while they load
import './expectedWarnings'
import { AppRegistry } from 'react-native'

const rootTag = document.getElementById('root')

/** The gallery shares the page but not the app behind it. */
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
  const { start } = await import('./start/entry')
  start()
  AppRegistry.runApplication('orvane', { rootTag })
}

// not awaited here: the app's file imports this one, and each would wait for the other
void (location.pathname.startsWith('/gallery') ? openGallery() : openApp())
