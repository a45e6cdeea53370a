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

/** Content beside the request that it answers: the same kind differs by its parameters. */
interface Held {
  path: string
  content: any
}

const getOptions = () => ({
  project: getThirdPartConfig().PROJECT_NAME.toLowerCase(),
  locale: LanguageManager.getCMSLanguage().toLowerCase(),
  country: (currentUserStore.at ? currentUserStore.country : localeStore.locale.country).toUpperCase(),
  region: getRegion(),
})
type Options = ReturnType<typeof getOptions>

const getRegion = () =>
  ((currentUserStore.at ? currentUserStore.userRegion : localeStore.locale.region) || defaultRegion).toLowerCase()

const getPlace = ({ region, locale, project, country }: Options) => `${region}_${locale}_${project}_${country}`
const getContentKey = (type: ContentName, options: Options) =>
  `CMS_STORE_KEY_${type}_${contentTypes[type].keys.join('_')}_${getPlace(options)}`
const getTagKey = (path: string, options: Options) => `CMS_ETAG_STORE_KEY_${path}_${getPlace(options)}`

function getType(name: ContentName) {
  const type = contentTypes[name]
  if (!type) throw Object.assign(new Error('typeObject is null'), { text: 'typeObject is null' })
  return type
}

/** The options come first, then the kind's own query, which its template ends with a separator. */
function getPath({ type, ...keys }: ContentRequest, options: Options): string {
  const url = Object.entries(keys).reduce(
    (text, [key, value]) => text.replace(`\${${key}}`, () => value),
    getType(type).url,
  )
  const start = url.indexOf('?') + 1
  const rest = url.slice(start, -1)
  const query = encodeParams(Object.fromEntries(Object.entries(options).filter(([, value]) => value)))
  return `/v2/${url.slice(0, start)}${query}${url.length > start ? `&${rest}` : ''}`
}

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

/** Content that the app shows but doesn't carry: notes, help, guides, links. */
class CMSManagerClass {
  /** The last content of each kind, for one region and language. */
  @observableStruct accessor cmsData: { region: string; language: string } & Partial<Record<ContentName, any>> = {
    region: '',
    language: '',
  }
  private paths: Partial<Record<ContentName, string>> = {}
  private readonly running = new Map<string, Promise<any>>()

  /** Drops what belongs to another region or language. Answers how to stop. */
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
   * The content of a kind: from memory or storage at once while a fresh copy is fetched behind it, else null. With
   * `waitingForRequest` the fresh copy, or nothing when there is none.
   */
  async getData(request: ContentRequest, { waitingForRequest = false } = {}): Promise<any> {
    try {
      const missing = getType(request.type).keys.find((key) => !request[key])
      if (missing) throw new Error(`${missing} is missing`)
      const held = await this.getHeld(request, getOptions())
      const fresh = this.request(request)
      return waitingForRequest ? await fresh : (held?.content ?? null)
    } catch (error) {
      LogUtil.warn(`CMSManager getData: ${(error as Error)?.message}`)
    }
  }

  async getDataFromServer(request: ContentRequest): Promise<any> {
    await this.request(request)
    return this.getCacheData(request.type)
  }

  getCacheData(type: ContentName): any {
    getType(type)
    return this.cmsData[type]
  }

  /** Refreshes all that needs no parameter, so that a first look at help or notes finds them there. */
  checkAllData(): void {
    for (const [type, { keys }] of Object.entries(contentTypes))
      if (!keys.length) void this.request({ type } as ContentRequest)
  }

  private async getHeld(request: ContentRequest, options: Options): Promise<Held | undefined> {
    const { type } = request
    const path = getPath(request, options)
    if (this.paths[type] === path && this.cmsData[type]) return { path, content: this.cmsData[type] }
    const stored = await DataStorageUtils.get<Held>(getContentKey(type, options))
    if (stored?.path !== path) return undefined
    this.hold(type, stored, options)
    return stored
  }

  /** The user may have changed region or language since the content was asked for. */
  private hold(type: ContentName, { path, content }: Held, options: Options): void {
    if (!compareStructural(options, getOptions())) return
    this.paths[type] = path
    runInAction(() => (this.cmsData = { ...this.cmsData, [type]: content }))
  }

  /** Several places ask for the same at a start. */
  private async request(request: ContentRequest): Promise<any> {
    try {
      const options = getOptions()
      const path = getPath(request, options)
      const running =
        this.running.get(path) ?? this.fetchContent(request, options).finally(() => this.running.delete(path))
      this.running.set(path, running)
      return await running
    } catch (error) {
      LogUtil.warn(`CMSManager ${request.type}: ${nameFailure(error)}`)
    }
  }

  private async fetchContent(request: ContentRequest, options: Options): Promise<any> {
    const { type } = request
    const path = getPath(request, options)
    const held = await this.getHeld(request, options)
    // A tag without its content would only bring "unchanged".
    const tag = held ? await DataStorageUtils.get<string>(getTagKey(path, options)) : null
    const reply = await requestCMS(path, tag)
    if (reply.status === 304) return held?.content
    if (reply.status !== 200) throw reply
    const { err, msg, data } = (await reply.json()) as { err: number; msg?: string; data?: Record<string, unknown> }
    if (err !== 0) return LogUtil.warn(`CMSManager ${type}: ${err} ${msg}`)
    const content = readContent(getType(type), data)
    if (!content) return undefined
    await DataStorageUtils.save(getContentKey(type, options), { path, content })
    await DataStorageUtils.save(getTagKey(path, options), reply.headers.get('etag') ?? '')
    this.hold(type, { path, content }, options)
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
