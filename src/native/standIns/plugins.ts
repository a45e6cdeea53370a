/*
 * Runs plug-ins in the browser, one at a time, and answers the native modules they need.
 * `navigate` reads a bundle from the app's files and opens it in a new frame, kept in
 * `openPlugin`, where replies and messages go until `goBack` clears it. The callback handed to the
 * frame and the Escape key both go through `leavePlugin`, which also tells the app. The frame code
 * is imported on first use.
 */
import { files } from '../files'
import {
  type CommunicationModule,
  type DynamicUtilsModule,
  type LoadingScreenModule,
  type NavigationModule,
  pluginBundles,
  type PluginFilesModule,
} from '../pluginHost'
import { emitNative } from './emit'
import type { LoadingLayer, PluginFrame } from './pluginFrame'

const loadFrame = () => import('./pluginFrame')
let openPlugin: PluginFrame | undefined
let loading: Promise<LoadingLayer> | undefined

const navigation: NavigationModule = {
  async navigate(spec, paramsJson, _devServer, bundleReady) {
    if (!bundleReady) throw new Error('There is no plug-in to open')
    const { moduleName, version, fileName } = spec
    const bundle = await files.readText(
      `${files.documentPath}/${pluginBundles}/${moduleName}/${version}/${fileName}.bundle`,
    )
    const { PluginFrame } = await loadFrame()
    // Closes the previous plug-in only after the bundle and the frame code are there, so a failed
    // read or import leaves it open.
    navigation.goBack()
    openPlugin = new PluginFrame()
    await openPlugin.open(spec, JSON.parse(paramsJson), bundle, leavePlugin)
  },
  goBack() {
    openPlugin?.close()
    openPlugin = undefined
  },
}
/** Closes the plug-in for the user, and reports that to the app. */
function leavePlugin(): void {
  // `goBack` alone emits nothing, so a call of it by the app isn't reported back as the user
  // leaving.
  navigation.goBack()
  emitNative('onPluginLeft', {})
}
const loadingScreen: LoadingScreenModule = {
  hide() {
    void loading?.then((layer) => layer.close())
    loading = undefined
  },
  updateProcess(percent, done) {
    if (done) return loadingScreen.hide()
    const scheme = document.documentElement.style.colorScheme === 'dark' ? 'dark' : 'light'
    // Keeps the promise at once, so updates that come during the import share one layer.
    loading ??= loadFrame().then(({ LoadingLayer }) => new LoadingLayer(scheme))
    void loading.then((layer) => layer.show(percent))
  },
}
const communication: CommunicationModule = {
  replyDispatchResult: (answer) => openPlugin?.answer(answer),
  dispatchToBundle: (name, payload) => openPlugin?.sendMessage(name, payload),
}
const utils: DynamicUtilsModule = { currentIsMainContainer: async () => true }
/** Plug-ins in the app's package. The browser's app has none there, and downloads all. */
const packaged: PluginFilesModule = {
  compareAssertFileMD5: async () => false,
  copyAssertZipBundleToFile: async () => false,
}

// Escape, the browser’s back key, closes the plug-in and not a page of the app below it
if (typeof document !== 'undefined' && typeof MessageChannel !== 'undefined')
  document.addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'Escape' || !openPlugin) return
      event.stopImmediatePropagation()
      leavePlugin()
    },
    true,
  )

export const pluginStandIns = {
  NavigationModule: navigation,
  CommunicationModule: communication,
  LoadingScreenModule: loadingScreen,
  DynamicUtilsModule: utils,
  PluginFilesModule: packaged,
}
