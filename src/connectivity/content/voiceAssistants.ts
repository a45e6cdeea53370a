import { getThirdPartConfig } from '../../core/config/connectivity'
import { LogUtil } from '../../core/log/LogUtil'
import { PartnerAccountHttp } from '../cameras/PartnerAccountHttp'
import { getHttpContext } from '../http/context'
import { nameFailure } from '../http/failure'
import { Fetch } from '../http/Fetch'
import { V2ApiPaths } from '../http/paths'
import { createV2Header } from '../http/RequestHeaders'
import { CMSManager } from './CMSManager'

/** What a voice assistant or partner platform knows of one type of device. */
export interface Platform {
  /** The key under which the file lists it. */
  platform: string
  name: string
  logo?: string
  config?: { cmsName?: string; platformName?: string }
  specialRule?: { alwaysFirstInConutryList?: string[] }
  /** `orderEU`: its place among the others, for each region. */
  [order: `order${string}`]: number
}
type Corpus = Record<string, Omit<Platform, 'platform'>>

interface Names {
  /** Of its entry in the help of the content service; some have pages of their own. */
  help?: string
  /** Under which the cloud knows whether the account is linked. */
  link: string
  /** In the statistics. */
  event: string
  speaksChinese?: true
}
const names: Record<string, Names> = {
  miot: { help: 'Mi Home', link: 'miot', event: 'Miot', speaksChinese: true },
  dueros: { help: 'DuerOS', link: 'dueros', event: 'Dueros', speaksChinese: true },
  aligenie: { help: 'Tmall Genie', link: 'aligenie', event: 'Aligenie', speaksChinese: true },
  hilink: { help: 'Hua Wei', link: 'hiLink', event: 'HiLink', speaksChinese: true },
  alice: { help: 'Alice', link: 'alice', event: 'Alice' },
  smartthings: { help: 'SmartThings', link: 'smartThings', event: 'SmartThings' },
  ifttt: { help: 'IFTTT', link: 'ifttt', event: 'IFTTT' },
  google: { link: 'gaction', event: 'GoogleHome' },
  alexa: { link: 'alexa', event: 'Alexa' },
}
export const getPlatformEvent = ({ platform }: Platform): string => names[platform]?.event ?? platform

async function readFile<T>(path: string): Promise<T> {
  const headers = await createV2Header(getThirdPartConfig().appid, `Bearer ${getHttpContext().at}`)
  return (await Fetch(getThirdPartConfig().CMS_JSON + path, { method: 'GET', headers })) as T
}
const getCorpusPath = (file: string) => V2ApiPaths.THIRDPARTY_CORPUS_PLATFORM.replace('${*}', file)

export const ThirdPartCorpusHttp = {
  /** Names the files: which types of devices have one. */
  getAllThirdPartCorpus: () => readFile<{ fileList?: string[] }>(getCorpusPath('index')),
  getThirdPartCorpus: (uiid: number) => readFile<Corpus>(getCorpusPath(`${uiid}_config`)),
  /** What can be said to it; an empty record when there is nothing. */
  async getLanguageDetail(uiid: number, platform: string, language: string): Promise<object> {
    const values: Record<string, string | number> = { uiid, platform, language }
    const path = V2ApiPaths.THIRDPARTY_CORPUS_DETAIL.replace(/\$\{(\w+)\}/g, (_, key: string) => String(values[key]))
    try {
      return await readFile<object>(path)
    } catch (error) {
      LogUtil.info('ThirdPartCorpusHttp ', path, ' ', nameFailure(error))
      return {}
    }
  },
}

/** The platform's page of help, when there is one. */
export async function getPlatformHelp({ platform, config }: Platform): Promise<{ title?: string; link?: string }> {
  const name = config?.cmsName ?? names[platform]?.help
  const held = await CMSManager.getData({ type: 'THIRD_PLATFORM' })
  const content = held ?? (await CMSManager.getData({ type: 'THIRD_PLATFORM' }, { waitingForRequest: true }))
  return (name && content?.thirdPlatform?.[name]) || {}
}

export async function getPlatformLink({ platform, config }: Platform): Promise<{ isBind: boolean; language: string }> {
  const name = config?.platformName ?? names[platform]?.link ?? platform
  const reply = await PartnerAccountHttp.getThirdPartnerInfo(name)
  if (reply.error !== 0) throw reply
  const { isBind = false, language = names[platform]?.speaksChinese ? 'zh-CN' : 'en' } = reply.data?.[name] ?? {}
  return { isBind, language }
}

/** In the order of the user's region; some come first in their own countries. */
export function sortPlatforms(corpus: Corpus, region: string, countryCode: string): Platform[] {
  const order = `order${region.toUpperCase()}` as const
  const platforms = Object.entries(corpus).map(([platform, entry]) => ({ ...entry, platform }) as Platform)
  const isFirst = ({ specialRule }: Platform) => (specialRule?.alwaysFirstInConutryList?.includes(countryCode) ? 0 : 1)
  const getPlace = (one: Platform) => one[order] ?? Number.MAX_SAFE_INTEGER
  return platforms.sort((a, b) => isFirst(a) - isFirst(b) || getPlace(a) - getPlace(b))
}
