import './native/installStandIns' // must stay first: modules read NativeModules while they load
import './expectedWarnings'
import { AppRegistry } from 'react-native'

const rootTag = document.getElementById('root')

/** The gallery shares the page but not the app behind it. */
if (location.pathname.startsWith('/gallery')) {
  const [{ default: GalleryApp }, { registerModules }, { modules }] = await Promise.all([
    import('./ui/gallery/GalleryApp'),
    import('./core/registry'),
    import('./start/modules'),
  ])
  registerModules(modules)
  AppRegistry.registerComponent('gallery', () => GalleryApp)
  AppRegistry.runApplication('gallery', { rootTag })
} else {
  const { start } = await import('./start/entry')
  start()
  AppRegistry.runApplication('orvane', { rootTag })
}
