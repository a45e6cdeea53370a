import type { CommunicationModule, DynamicUtilsModule, LoadingScreenModule, PluginFilesModule } from '../pluginHost'

const ignore = () => undefined

// No container for plug-ins and none packaged: to open one fails, and nobody listens to notifications.
const communication: CommunicationModule = { replyDispatchResult: ignore, dispatchToBundle: ignore }
const loading: LoadingScreenModule = { hide: ignore, updateProcess: ignore }
const utils: DynamicUtilsModule = { currentIsMainContainer: async () => true }
const packaged: PluginFilesModule = {
  compareAssertFileMD5: async () => false,
  copyAssertZipBundleToFile: async () => false,
}

export const pluginStandIns = {
  CommunicationModule: communication,
  LoadingScreenModule: loading,
  DynamicUtilsModule: utils,
  PluginFilesModule: packaged,
}
