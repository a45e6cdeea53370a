import { nativeModule } from './registry'
import type { Done } from './types'

/** Names the bundle of a device plug-in. */
export interface PluginSpec {
  /** "uiid" + uiid + "_component" */
  componentName: string
  /** Base name of the bundle file. */
  fileName: string
  /** "uiid" + uiid */
  moduleName: string
  /** Such as "v1.0.0". */
  version: string
  theme: 'light' | 'dark'
  themeFollowSystem: boolean
}
/** Folder of the plug-ins' files, inside the document folder: `<moduleName>/<version>/<fileName>.bundle`. */
export const pluginBundles = 'plugins/bundles'

/** The app's answer to a request of a plug-in. */
export interface PluginAnswer {
  extra: { promiseKey: string }
  error: number
  msg: string
  data?: unknown
}

/** Opens and closes the page of a plug-in. */
export interface NavigationModule {
  /** Opens the plug-in. `devServer`: address of a development server, or ""; `bundleReady`: the bundle is in place. */
  navigate(spec: PluginSpec, paramsJson: string, devServer: string, bundleReady: boolean): Promise<Done>
  /** Closes the plug-in; does nothing if none is open. */
  goBack(): void
}
export const NavigationModule = nativeModule<NavigationModule>('NavigationModule')

/** Shows the progress while a plug-in is loaded. */
export interface LoadingScreenModule {
  hide(): void
  updateProcess(percent: number, done: boolean): void
}
export const LoadingScreenModule = nativeModule<LoadingScreenModule>('LoadingScreenModule')

/** Sends messages to the open plug-in. */
export interface CommunicationModule {
  /** Settles the plug-in's waiting call of that `promiseKey`. */
  replyDispatchResult(answer: PluginAnswer): void
  /** Sends a message to the open plug-in, if there is one. */
  dispatchToBundle(name: string, payload: object): void
}
export const CommunicationModule = nativeModule<CommunicationModule>('CommunicationModule')

export interface DynamicUtilsModule {
  /** Is this the app itself, not a plug-in? */
  currentIsMainContainer(): Promise<boolean>
}
export const DynamicUtilsModule = nativeModule<DynamicUtilsModule>('DynamicUtilsModule')

/** Unpacks the plug-ins that are part of the app. */
export interface PluginFilesModule {
  /** Whether the unpacked files of this version came from this zip, which is part of the app. */
  compareAssertFileMD5(zipFileName: string, versionTag: string): Promise<boolean>
  /** Unpacks a zip that is part of the app. */
  copyAssertZipBundleToFile(zipFileName: string, versionTag: string): Promise<boolean>
}
export const PluginFilesModule = nativeModule<PluginFilesModule>('PluginFilesModule')

export interface PluginEvents {
  /** A request of the open plug-in to the app. */
  onPluginRequest: { name: string; params: object; extra: { promiseKey: string } }
  /** The user has left the open plug-in. Not sent when the app closes it or opens another one. */
  onPluginLeft: object
}
