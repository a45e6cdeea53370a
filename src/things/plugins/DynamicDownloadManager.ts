import { md5 } from '@noble/hashes/legacy.js'
import { requestTimeout } from '../../core/config/connectivity'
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
import { findPluginType, type PluginType } from './pluginTypes'

const version = '1.0.0'
const followsPhone = 3
const digestFile = 'archive.md5'
const usualDevServer = 'http://127.0.0.1:8082'

const isSame = async (path: string, digest: string): Promise<boolean> =>
  bytesToHex(md5(await files.readBytes(path))) === digest.toLowerCase()

type Downloaded = { error: 0; path: string } | { error: -1 | -2; reason: string }

/** Keeps the plug-ins' files on the phone, and opens a plug-in. */
export class DynamicDownloadManager {
  private static instance?: DynamicDownloadManager
  static getInstance(): DynamicDownloadManager {
    return (this.instance ??= new DynamicDownloadManager())
  }

  jobId: number | null = null
  readonly bundleFileName = 'index'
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

  /** Archives are joined to their folder without a sign between. */
  getAbsPathByUiidRule(folder: string, uiid: number, tag: string): string {
    return `${folder}/uiid${uiid}/v${tag}${folder === this.zipFolder ? '/' : ''}`
  }
  generateAssertZipFileName = (uiid: number): string => `uiid${uiid}.zip`
  isSupportDynamicDeviceByUIID = (uiidList: readonly number[], uiid: number): boolean => uiidList.includes(uiid)
  getCommonParams = (): Params => ({ theme: getQXColorScheme(), languageTag: LanguageManager.getLanguage() })

  private getArchive = (uiid: number, tag: string) =>
    this.getAbsPathByUiidRule(this.zipFolder, uiid, tag) + this.generateAssertZipFileName(uiid)
  private getConfigName = (uiid: number) => `uiid${uiid}.dynamic.config.json`

  async createDocument(): Promise<void> {
    for (const folder of [this.zipFolder, this.bundleFolder, this.configFolder]) await files.makeFolder(folder)
  }

  async bundleFileIsExist(uiid: number, tag: string): Promise<boolean> {
    const folder = this.getAbsPathByUiidRule(this.bundleFolder, uiid, tag)
    const isThere = await files.exists(`${folder}/${this.bundleFileName}.bundle`)
    return (await this.isCurrent(uiid, tag)) && isThere
  }

  /** Whether the unpacked copy comes from the archive that is wanted now: the cloud's, else the one in the app's package. */
  private async isCurrent(uiid: number, tag: string): Promise<boolean> {
    const digest = findPluginType(uiid)?.md5
    if (!digest) return PluginFilesModule.compareAssertFileMD5(this.generateAssertZipFileName(uiid), `v${tag}`)
    const path = `${this.getAbsPathByUiidRule(this.bundleFolder, uiid, tag)}/${digestFile}`
    return (await files.exists(path)) && (await files.readText(path)) === digest
  }

  /** Without a `digest` that fits, nothing of the file stays. */
  async downloadBundle(url: string, uiid: number, tag: string, digest?: string, isBehind = false): Promise<Downloaded> {
    try {
      if (this.jobId !== null) files.stopDownload(this.jobId)
      await this.createDocument()
      const path = this.getArchive(uiid, tag)
      await files.makeFolder(path.slice(0, path.lastIndexOf('/')))
      const unchecked = `${path}.unchecked`
      const { jobId, finished } = files.download({
        url,
        path: unchecked,
        patience: requestTimeout, // the loading screen covers the app
        onBegin: ({ contentLength }) => LogUtil.info('plug-in ', uiid, ' ', contentLength / 1024 / 1024, ' MB'),
        onProgress({ bytesWritten, contentLength }) {
          if (contentLength > 0 && !isBehind)
            DynamicNavigateManager.getInstance().updateProcess(Math.floor((100 * bytesWritten) / contentLength))
        },
      })
      this.jobId = jobId
      return await this.accept(finished, unchecked, path, digest)
    } catch (error) {
      LogUtil.error('plug-in ', uiid, ' ', (error as Error).message)
      return { error: -2, reason: 'downloadBundle failed' }
    }
  }
  private async accept(finished: Promise<void>, from: string, to: string, digest?: string): Promise<Downloaded> {
    try {
      await finished
      if (!digest || !(await isSame(from, digest))) throw new Error('the digest is another one')
      await files.move(from, to)
      return { error: 0, path: to }
    } catch (error) {
      LogUtil.warn('plug-in download ', (error as Error)?.message)
      await files.remove(from)
      return { error: -1, reason: 'downloadBundle err' }
    }
  }

  /**
   * Brings the plug-in of a device type onto the phone when the cloud has a newer one. True where the one of last time
   * opens meanwhile: the newer one comes behind it, for the next time.
   */
  private async prepare(type: PluginType | undefined): Promise<boolean> {
    if (!type?.url || (await this.bundleFileIsExist(type.uiid, version))) return false
    if (await this.hasEarlier(type.uiid)) return true
    DynamicNavigateManager.getInstance().updateProcess(0)
    await this.downloadBundle(type.url, type.uiid, version, type.md5)
    return false
  }
  /** One that was checked and unpacked whole. */
  private async hasEarlier(uiid: number): Promise<boolean> {
    const folder = this.getAbsPathByUiidRule(this.bundleFolder, uiid, version)
    return (await files.exists(`${folder}/${digestFile}`)) && files.exists(`${folder}/${this.bundleFileName}.bundle`)
  }
  private async renew({ url, uiid, md5: digest }: PluginType): Promise<void> {
    const { error } = await this.downloadBundle(url!, uiid, version, digest, true)
    if (!error) await this.getLocalUseableConfigAndBundle(uiid, version)
  }

  /** Unpacks the downloaded archive, or the one that came with the app. */
  async copyAssertZipBundleToFile(zipFileName: string, versionTag: string): Promise<boolean> {
    const uiid = Number(/\d+/.exec(zipFileName)?.[0])
    const digest = findPluginType(uiid)?.md5
    if (!digest) return PluginFilesModule.copyAssertZipBundleToFile(zipFileName, versionTag)
    const tag = versionTag.slice(1)
    const archive = this.getArchive(uiid, tag)
    if (!(await files.exists(archive)) || !(await isSame(archive, digest))) return false
    const folder = this.getAbsPathByUiidRule(this.bundleFolder, uiid, tag)
    try {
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

  /** Unpacks anew when the copy is missing, old or damaged; once, or a broken package would do it for ever. */
  async getLocalUseableConfigAndBundle(uiid: number, tag = version, mayUnpack = true): Promise<FunctionModel> {
    const folder = this.getAbsPathByUiidRule(this.configFolder, uiid, tag)
    const path = `${folder}/${this.getConfigName(uiid)}`
    await files.makeFolder(folder)
    const config = (await this.bundleFileIsExist(uiid, tag)) && (await readConfig(path))
    if (config) return config
    if (!mayUnpack || !(await this.generateConfigAndBundleFromAssert(uiid, tag, path))) return {}
    return this.getLocalUseableConfigAndBundle(uiid, tag, false)
  }

  async navigateToDynamicDetailScreen(uiid: number, params: Params, withCommonParams = false): Promise<void> {
    const manager = DynamicNavigateManager.getInstance()
    try {
      const type = findPluginType(uiid)
      const isEarlier = await this.prepare(type)
      if (!isEarlier && !(await this.bundleFileIsExist(uiid, version))) {
        const config = await this.getLocalUseableConfigAndBundle(uiid, version)
        if (!Object.keys(config).length) throw new Error('there is no plug-in to open')
      }
      if (withCommonParams) Object.assign(params, this.getCommonParams())
      const mode = await DataStorageUtils.get<number>(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY)
      const spec = {
        componentName: `uiid${uiid}_component`,
        fileName: this.bundleFileName,
        moduleName: `uiid${uiid}`,
        version: `v${version}`,
        theme: getQXColorScheme(),
        themeFollowSystem: mode === followsPhone,
      }
      const devServer = this.devServerByUiid[uiid] ?? usualDevServer
      await manager.navigate(spec, JSON.stringify(params), devServer, true, params['deviceid'])
      manager.updateProcess(100, true)
      if (isEarlier)
        this.renew(type!).catch((error: Error) => LogUtil.warn('plug-in ', uiid, ' not renewed ', error.message))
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
