import { getThirdPartConfig } from '../../core/config/connectivity'
import { LogUtil } from '../../core/log/LogUtil'
import { lookUp } from '../../core/util/outside'
import { PartnerAccountHttp } from '../cameras/PartnerAccountHttp'
import { getHttpContext } from '../http/context'
import { nameFailure } from '../http/failure'
import { Fetch } from '../http/Fetch'
import { V2ApiPaths } from '../http/paths'
import { createV2Header } from '../http/RequestHeaders'
import { CMSManager } from '../content/CMSManager'
import { ThirdPlatformMaps } from './platforms'

const { platformCMSMap, platformBindMap, platformEventTrackMap, supportZhLanguage } = ThirdPlatformMaps

/** A voice assistant or partner platform that supports a device type. */
export interface Platform {
  /** Its key in the content service's files. */
  platform: string
  name: string
  logo?: string
  config?: { cmsName?: string; platformName?: string }
  specialRule?: { alwaysFirstInConutryList?: string[] }
  /** The position in the list, for each region, such as `orderEU`. */
  [order: `order${string}`]: number
}
/** Example sentences for controlling one type of device by voice. */
export interface Phrases {
  /** Whether there is a line of welcome. */
  welcome?: unknown
  /** With one part in a colour: `Say <blue>Alexa</blue> first`. */
  newWelcome?: string
  hints?: string[]
  ability?: {
    title?: string
    /** Sentences, with placeholders for names such as `${device.outlet[0].name}`. */
    corpus?: string[]
    /** Work modes of the device in which the sentences work. */
    filter?: { values?: unknown[] }
  }[]
}
/** The platforms that support one device type, by their keys. */
type Corpus = Record<string, Omit<Platform, 'platform'>>

/** The platform's name in the statistics. */
export const getPlatformEvent = ({ platform }: Platform): string => lookUp(platformEventTrackMap, platform) ?? platform

async function readFile<T>(path: string): Promise<T> {
  const headers = await createV2Header(getThirdPartConfig().appid, `Bearer ${getHttpContext().at}`)
  return (await Fetch(getThirdPartConfig().CMS_JSON + path, { method: 'GET', headers })) as T
}
const getCorpusPath = (file: string) => V2ApiPaths.THIRDPARTY_CORPUS_PLATFORM.replace('${*}', file)

/** Reads the content service's files about voice assistants. */
export const ThirdPartCorpusHttp = {
  /** The names of all files. Each contains the device type that the file is about. */
  getAllThirdPartCorpus: () => readFile<{ fileList?: string[] }>(getCorpusPath('index')),
  /** The platforms that support a device type. */
  getThirdPartCorpus: (uiid: number) => readFile<Corpus>(getCorpusPath(`${uiid}_config`)),
  /** The partners supported in a region, with their order. */
  getSupportThirdPart: (region: string) =>
    readFile<Record<string, { sort?: number }>>(
      V2ApiPaths.THIRDPARTY_SUPPORT_LIST.replace('${*}', `OrvanePartners_${region}`),
    ),
  /** The example sentences for a device type and platform. Empty if there are none. */
  async getLanguageDetail(uiid: number, platform: string, language: string): Promise<Phrases> {
    const values: Record<string, string | number> = { uiid, platform, language }
    const path = V2ApiPaths.THIRDPARTY_CORPUS_DETAIL.replace(/\$\{(\w+)\}/g, (_, key: string) => String(values[key]))
    try {
      return await readFile<Phrases>(path)
    } catch (error) {
      LogUtil.info('ThirdPartCorpusHttp ', path, ' ', nameFailure(error))
      return {}
    }
  },
}

/** The help page about a partner, by its name in the content service. Empty if there is none. */
export async function getHelpEntry(name?: string): Promise<{ title?: string; link?: string }> {
  const cached = await CMSManager.getData({ type: 'THIRD_PLATFORM' })
  const content = cached ?? (await CMSManager.getData({ type: 'THIRD_PLATFORM' }, { waitingForRequest: true }))
  return (name && content?.thirdPlatform?.[name]) || {}
}
/** The help page about a platform. */
export const getPlatformHelp = ({ platform, config }: Platform) =>
  getHelpEntry(config?.cmsName ?? lookUp(platformCMSMap, platform))

/** Whether the user's account is linked with a platform, and in which language. */
export async function getPlatformLink({ platform, config }: Platform): Promise<{ isBind: boolean; language: string }> {
  const name = config?.platformName ?? lookUp(platformBindMap, platform) ?? platform
  const reply = await PartnerAccountHttp.getThirdPartnerInfo(name)
  if (reply.error !== 0) throw reply
  const { isBind = false, language = supportZhLanguage.includes(platform) ? 'zh-CN' : 'en' } = reply.data?.[name] ?? {}
  return { isBind, language }
}

/** Sorts platforms in the order of the user's region. Some always come first in their own countries. */
export function sortPlatforms(corpus: Corpus, region: string, countryCode: string): Platform[] {
  const order = `order${region.toUpperCase()}` as const
  const platforms = Object.entries(corpus).map(([platform, entry]) => ({ ...entry, platform }) as Platform)
  const isFirst = ({ specialRule }: Platform) => (specialRule?.alwaysFirstInConutryList?.includes(countryCode) ? 0 : 1)
  const getPlace = (one: Platform) => one[order] ?? Number.MAX_SAFE_INTEGER
  return platforms.sort((a, b) => isFirst(a) - isFirst(b) || getPlace(a) - getPlace(b))
}
