import { compareStructural, observableStruct, reaction, runInAction } from 'mobx'
import { defaultRegion, getThirdPartConfig } from '../../core/config/connectivity'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { localeStore } from '../../core/session/LocaleStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { encodeParams } from '../http/CommonRequestParams'
import { nameFailure } from '../http/failure'
import { Fetch } from '../http/Fetch'
import { createV1Header } from '../http/RequestHeaders'
import { askTwice } from '../http/secondTry'
import { type ContentName, contentTypes, readContent } from './contentTypes'

type Keys = Record<string, string>
type ContentRequest = { type: ContentName } & Keys

/** Cached content with the path of its request, as the same kind can have different parameters. */
interface Cached {
  path: string
  content: any
}

/** The parameters that all requests to the content service have. */
const getOptions = () => ({
  project: getThirdPartConfig().PROJECT_NAME.toLowerCase(),
  locale: LanguageManager.getCMSLanguage().toLowerCase(),
  country: (currentUserStore.at ? currentUserStore.country : localeStore.locale.country).toUpperCase(),
  region: getRegion(),
})
type Options = ReturnType<typeof getOptions>

const getRegion = () =>
  ((currentUserStore.at ? currentUserStore.userRegion : localeStore.locale.region) || defaultRegion).toLowerCase()

/** The end of all storage keys, as content differs by region and language. */
const getKeySuffix = ({ region, locale, project, country }: Options) => `${region}_${locale}_${project}_${country}`
const getContentKey = (type: ContentName, options: Options) =>
  `CMS_STORE_KEY_${type}_${contentTypes[type].keys.join('_')}_${getKeySuffix(options)}`
/** Storage key of the content's ETag, by which the service recognises unchanged content. */
const getTagKey = (path: string, options: Options) => `CMS_ETAG_STORE_KEY_${path}_${getKeySuffix(options)}`

/** Returns the description of a kind of content. Fails for an unknown kind. */
function getType(name: ContentName) {
  const type = contentTypes[name]
  if (!type) throw Object.assign(new Error('typeObject is null'), { text: 'typeObject is null' })
  return type
}

/** Path and query of a request: the common options, then the parameters of this kind of content. */
function getPath({ type, ...keys }: ContentRequest, options: Options): string {
  const [path, query = ''] = getType(type).url.split('?')
  const common = encodeParams(Object.fromEntries(Object.entries(options).filter(([, value]) => value)))
  const own = Object.entries(keys).reduce((text, [key, value]) => text.replace(`\${${key}}`, () => value), query)
  return `/v2/${path}?${[common, own].filter(Boolean).join('&')}`
}

/** With the `tag` of known content, the service only says whether that has changed. */
const requestCMS = (path: string, tag: string | null): Promise<Response> =>
  askTwice((onAnswer) =>
    Fetch(
      getThirdPartConfig().CMS_HOST + path,
      { method: 'GET', headers: createV1Header(tag ? { 'If-None-Match': tag } : {}) },
      undefined,
      true,
      { withOutJson: true, onAnswer },
    ),
  )

/** Loads and caches the texts and links of the content service (CMS): notes, help, guides. */
class CMSManagerClass {
  /** The last content of each kind, for one region and language. */
  @observableStruct accessor cmsData: { region: string; language: string } & Partial<Record<ContentName, any>> = {
    region: '',
    language: '',
  }
  /** The path of the request that has loaded the content in `cmsData`. */
  private paths: Partial<Record<ContentName, string>> = {}
  private readonly runningRequests = new Map<string, Promise<any>>()

  /** Drops the cached content whenever the region or language changes. Returns a function that stops this. */
  init(): () => void {
    return reaction(
      () => ({ region: getRegion(), language: LanguageManager.getLanguageTag().toLowerCase() }),
      (place) => {
        this.paths = {}
        this.cmsData = place
      },
      { fireImmediately: true, equals: compareStructural },
    )
  }

  /**
   * The cached content of a kind, or null; a fresh copy is loaded in the background. With `waitingForRequest` it waits for
   * the fresh copy, and is undefined if that fails.
   */
  async getData(request: ContentRequest, { waitingForRequest = false } = {}): Promise<any> {
    try {
      const missing = getType(request.type).keys.find((key) => !request[key])
      if (missing) throw new Error(`${missing} is missing`)
      const cached = await this.getCached(request, getOptions())
      const fresh = this.request(request)
      return waitingForRequest ? await fresh : (cached?.content ?? null)
    } catch (error) {
      LogUtil.warn(`CMSManager getData: ${(error as Error)?.message}`)
    }
  }

  /** Loads fresh content. Returns the cached content if that fails. */
  async getDataFromServer(request: ContentRequest): Promise<any> {
    await this.request(request)
    return this.getCacheData(request.type)
  }

  getCacheData(type: ContentName): any {
    getType(type)
    return this.cmsData[type]
  }

  /** Loads all content that needs no parameters, so that help and notes open quickly. */
  checkAllData(): void {
    for (const [type, { keys }] of Object.entries(contentTypes))
      if (!keys.length) void this.request({ type } as ContentRequest)
  }

  /** Returns the content from memory or storage, if it was loaded with the same parameters. */
  private async getCached(request: ContentRequest, options: Options): Promise<Cached | undefined> {
    const { type } = request
    const path = getPath(request, options)
    if (this.paths[type] === path && this.cmsData[type]) return { path, content: this.cmsData[type] }
    const stored = await DataStorageUtils.get<Cached>(getContentKey(type, options))
    // read again, as an earlier version of the app may have stored faulty entries
    const content = stored?.path === path && readContent(getType(type), stored.content)
    if (!content) return undefined
    this.keep(type, { path, content }, options)
    return { path, content }
  }

  /** Caches content in memory, unless the region or language has changed since it was requested. */
  private keep(type: ContentName, { path, content }: Cached, options: Options): void {
    if (!compareStructural(options, getOptions())) return
    this.paths[type] = path
    runInAction(() => (this.cmsData = { ...this.cmsData, [type]: content }))
  }

  /** Loads content. Requests for the same content at the same time share one answer. */
  private async request(request: ContentRequest): Promise<any> {
    try {
      const options = getOptions()
      const path = getPath(request, options)
      const running =
        this.runningRequests.get(path) ??
        this.fetchContent(request, options).finally(() => this.runningRequests.delete(path))
      this.runningRequests.set(path, running)
      return await running
    } catch (error) {
      LogUtil.warn(`CMSManager ${request.type}: ${nameFailure(error)}`)
    }
  }

  /** Loads content from the service and stores it. An unchanged one comes from the cache. */
  private async fetchContent(request: ContentRequest, options: Options): Promise<any> {
    const { type } = request
    const path = getPath(request, options)
    const cached = await this.getCached(request, options)
    // A tag without its content would only bring "unchanged".
    const tag = cached ? await DataStorageUtils.get<string>(getTagKey(path, options)) : null
    const reply = await requestCMS(path, tag)
    if (reply.status === 304) return cached?.content
    if (reply.status !== 200) throw reply
    const { err, msg, data } = (await reply.json()) as { err: number; msg?: string; data?: Record<string, unknown> }
    if (err !== 0) return LogUtil.warn(`CMSManager ${type}: ${err} ${msg}`)
    const content = readContent(getType(type), data)
    if (!content) return undefined
    await DataStorageUtils.save(getContentKey(type, options), { path, content })
    await DataStorageUtils.save(getTagKey(path, options), reply.headers.get('etag') ?? '')
    this.keep(type, { path, content }, options)
    AppEventEmitter.emit(AppEventEmitter.EVENT.CMS_DATA_UPDATE, content)
    return content
  }
}

export const CMSManager = new CMSManagerClass()

/** Links of brands by brand name. */
export async function getBrandInfoUrl(
  brandNames?: readonly string[],
): Promise<Record<string, { link: string }> | undefined> {
  const names = [...new Set(brandNames)].filter(Boolean)
  if (!names.length) return undefined
  const brandList = encodeURIComponent(JSON.stringify(names))
  return (await CMSManager.getData({ type: 'BRAND', brandList }, { waitingForRequest: true }))?.brandInfo
}
