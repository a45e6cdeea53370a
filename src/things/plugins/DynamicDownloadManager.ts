import { md5 } from '@noble/hashes/legacy.js'
import { LogUtil } from '../../core/log/LogUtil'
import { getQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { bytesToHex } from '../../core/util/crypto'
import { files } from '../../native/files'
import { pluginBundles, PluginFilesModule } from '../../native/pluginHost'
import { toast } from '../../ui/toasts/ToastUtil'
import type { Params } from '../templates/template'
import type { FunctionModel } from './functions/model'
import { DynamicNavigateManager } from './pluginBridge'
import { findPluginType } from './pluginTypes'

const version = '1.0.0'
/** The value of the colour scheme setting for "like the phone". */
const followPhoneMode = 3
const digestFile = 'archive.md5'
const defaultDevServer = 'http://127.0.0.1:8082'
/** A download fails after this silence, in ms, as the loading screen covers the app. */
const stallTimeout = 10_000

type Downloaded = { error: 0; path: string } | { error: -1 | -2; reason: string }

/** Downloads and unpacks plug-ins, and opens them. */
export class DynamicDownloadManager {
  private static instance?: DynamicDownloadManager
  static getInstance(): DynamicDownloadManager {
    return (this.instance ??= new DynamicDownloadManager())
  }

  /** The number of the latest download. */
  jobId: number | null = null
  readonly bundleFileName = 'index'
  /** Addresses that serve plug-ins while they are being developed, by device type. */
  readonly devServerByUiid: Partial<Record<number, string>> = {}
  get zipFolder(): string {
    return `${files.documentPath}/plugins/archives`
  }
  get bundleFolder(): string {
    return `${files.documentPath}/${pluginBundles}`
  }
  get configFolder(): string {
    return `${files.documentPath}/plugins/configs`
  }

  /**
   * Returns the folder for one version of a type's plug-in. The one for archives ends with "/", as the archive's name is
   * appended.
   */
  getAbsPathByUiidRule(folder: string, uiid: number, tag: string): string {
    return `${folder}/uiid${uiid}/v${tag}${folder === this.zipFolder ? '/' : ''}`
  }
  generateAssertZipFileName = (uiid: number): string => `uiid${uiid}.zip`
  isSupportDynamicDeviceByUIID = (uiidList: readonly number[], uiid: number): boolean => uiidList.includes(uiid)
  getCommonParams = (): Params => ({ theme: getQXColorScheme(), languageTag: LanguageManager.getLanguage() })

  private getArchive = (uiid: number, tag: string) =>
    this.getAbsPathByUiidRule(this.zipFolder, uiid, tag) + this.generateAssertZipFileName(uiid)
  private getConfigName = (uiid: number) => `uiid${uiid}.dynamic.config.json`

  /** Creates the folders for plug-ins. */
  async createDocument(): Promise<void> {
    for (const folder of [this.zipFolder, this.bundleFolder, this.configFolder]) await files.makeFolder(folder)
  }

  private hasCopy = (uiid: number, tag: string): Promise<boolean> =>
    files.exists(`${this.getAbsPathByUiidRule(this.bundleFolder, uiid, tag)}/${this.bundleFileName}.bundle`)

  /** Whether the unpacked plug-in is current: the same as the cloud's, or if there is none, as that in the app's package. */
  async bundleFileIsExist(uiid: number, tag: string): Promise<boolean> {
    if (!(await this.hasCopy(uiid, tag))) return false
    const digest = findPluginType(uiid)?.md5
    if (!digest) return PluginFilesModule.compareAssertFileMD5(this.generateAssertZipFileName(uiid), `v${tag}`)
    const path = `${this.getAbsPathByUiidRule(this.bundleFolder, uiid, tag)}/${digestFile}`
    return (await files.exists(path)) && (await files.readText(path)) === digest
  }

  /** Downloads a plug-in's archive. `isBehind`: without showing the progress, which would cover an open plug-in. */
  async downloadBundle(url: string, uiid: number, tag: string, isBehind = false): Promise<Downloaded> {
    try {
      if (this.jobId !== null) files.stopDownload(this.jobId)
      if (!isBehind) DynamicNavigateManager.getInstance().updateProcess(0)
      await this.createDocument()
      const path = this.getArchive(uiid, tag)
      await files.makeFolder(path.slice(0, path.lastIndexOf('/')))
      const { jobId, finished } = files.download({
        url,
        path,
        stallTimeout,
        onBegin: ({ contentLength }) => LogUtil.info('plug-in ', uiid, ' ', contentLength / 1024 / 1024, ' MB'),
        onProgress({ bytesWritten, contentLength }) {
          if (contentLength > 0 && !isBehind)
            DynamicNavigateManager.getInstance().updateProcess(Math.floor((100 * bytesWritten) / contentLength))
        },
      })
      this.jobId = jobId
      return await finished.then(
        () => ({ error: 0, path }),
        () => ({ error: -1, reason: 'downloadBundle err' }),
      )
    } catch (error) {
      LogUtil.error('plug-in ', uiid, ' ', (error as Error).message)
      return { error: -2, reason: 'downloadBundle failed' }
    }
  }

  /** Unpacks a download if it is what the cloud has announced; otherwise deletes it. */
  private async unpackDownload(uiid: number, tag: string, digest: string): Promise<boolean> {
    const archive = this.getArchive(uiid, tag)
    if (!(await files.exists(archive))) return false
    const folder = this.getAbsPathByUiidRule(this.bundleFolder, uiid, tag)
    try {
      if (bytesToHex(md5(await files.readBytes(archive))) !== digest.toLowerCase()) throw new Error('another digest')
      const { unpackBundle } = await import('./unpackBundle') // few phones ever unpack one
      await unpackBundle(archive, folder)
      await files.writeText(`${folder}/${digestFile}`, digest)
      return true
    } catch (error) {
      LogUtil.error('plug-in ', uiid, ' ', (error as Error).message)
      await files.remove(archive)
      return false
    }
  }

  /** Unpacks the downloaded archive, or else the one in the app's package. That one never replaces a copy from the cloud. */
  async copyAssertZipBundleToFile(zipFileName: string, versionTag: string): Promise<boolean> {
    const uiid = Number(/\d+/.exec(zipFileName)?.[0])
    const tag = versionTag.slice(1)
    const digest = findPluginType(uiid)?.md5
    if (digest && (await this.unpackDownload(uiid, tag, digest))) return true
    if (digest && (await this.hasCopy(uiid, tag))) return false
    return PluginFilesModule.copyAssertZipBundleToFile(zipFileName, versionTag)
  }

  /** Unpacks the plug-in's archive, and copies its config to `configPath`. False if that has failed. */
  async generateConfigAndBundleFromAssert(uiid: number, tag: string, configPath: string): Promise<boolean> {
    if (!(await this.copyAssertZipBundleToFile(this.generateAssertZipFileName(uiid), `v${tag}`))) return false
    try {
      const folder = this.getAbsPathByUiidRule(this.bundleFolder, uiid, tag)
      await files.copy(`${folder}/${this.getConfigName(uiid)}`, configPath)
      return true
    } catch (error) {
      LogUtil.error('plug-in config ', uiid, ' ', (error as Error).message)
      return false
    }
  }

  /** Reads the plug-in's config. Unpacks the archive before if the copy is outdated, or its config can't be read. */
  async getLocalUseableConfigAndBundle(uiid: number, tag = version): Promise<FunctionModel> {
    const folder = this.getAbsPathByUiidRule(this.configFolder, uiid, tag)
    const path = `${folder}/${this.getConfigName(uiid)}`
    await files.makeFolder(folder)
    const config = (await this.bundleFileIsExist(uiid, tag)) && (await readConfig(path))
    if (config) return config
    return ((await this.generateConfigAndBundleFromAssert(uiid, tag, path)) && (await readConfig(path))) || {}
  }

  /**
   * Installs the cloud's plug-in, or else the one in the app's package. True if there is one to open. `isBehind`: an older one
   * is open, and stays if the download fails.
   */
  private async install(uiid: number, isBehind = false): Promise<boolean> {
    const url = findPluginType(uiid)?.url
    const { error } = url ? await this.downloadBundle(url, uiid, version, isBehind) : { error: 0 }
    if (isBehind && error) return true
    return Object.keys(await this.getLocalUseableConfigAndBundle(uiid, version)).length > 0
  }

  /** Opens the plug-in of a device type, and installs it before if there is none. */
  async navigateToDynamicDetailScreen(uiid: number, params: Params, withCommonParams = false): Promise<void> {
    const manager = DynamicNavigateManager.getInstance()
    try {
      const isCurrent = await this.bundleFileIsExist(uiid, version)
      // an older copy opens at once: a download would keep the user waiting
      const isOlder = !isCurrent && Boolean(findPluginType(uiid)?.url) && (await this.hasCopy(uiid, version))
      if (!isCurrent && !isOlder && !(await this.install(uiid))) throw new Error('there is no plug-in to open')
      if (withCommonParams) Object.assign(params, this.getCommonParams())
      const mode = await DataStorageUtils.get<number>(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY)
      const spec = {
        componentName: `uiid${uiid}_component`,
        fileName: this.bundleFileName,
        moduleName: `uiid${uiid}`,
        version: `v${version}`,
        theme: getQXColorScheme(),
        themeFollowSystem: mode === followPhoneMode,
      }
      const devServer = this.devServerByUiid[uiid] ?? defaultDevServer
      await manager.navigate(spec, JSON.stringify(params), devServer, true, params['deviceid'])
      manager.updateProcess(100, true)
      if (isOlder)
        // for the next time: the open page stays as it is
        this.install(uiid, true).catch(({ message }: Error) => LogUtil.warn('plug-in ', uiid, ' not renewed ', message))
    } catch (error) {
      LogUtil.error('plug-in ', uiid, ' ', (error as Error)?.message)
      manager.hide()
      toast('operat_fail_retry')
    }
  }
}

/** A config that can't be read counts as missing. */
async function readConfig(path: string): Promise<FunctionModel | undefined> {
  try {
    const config = JSON.parse(await files.readText(path))
    return Object.keys(config).length ? config : undefined
  } catch {
    return undefined
  }
}
