import { defaultRegion } from '../../core/config/connectivity'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { CMSManager } from './CMSManager'

/** The kinds of articles, used in storage keys: recommended ones, and those of the encyclopedia. */
export const RECOMMEND_TIME = 'recommend_time'
export const BAIKE_TIME = 'baike_time'

/** The storage key for the date of the newest article that the user has seen. */
export function getArticleTimeStorageKey(kind: string, country = currentUserStore.country): string {
  const { apikey, userRegion } = currentUserStore
  return [kind, apikey, userRegion || defaultRegion, country, LanguageManager.getCMSLanguage().toLowerCase()].join('_')
}

type Article = { publicDate?: number | string }
const getNewest = (articles?: Article | Article[]): number =>
  Number((Array.isArray(articles) ? articles[0] : articles)?.publicDate) || 0

/**
 * Whether there is a newer article than the user has seen of this kind. Also looks under the key without a country, as the
 * country is known only some time after the sign-in.
 */
export async function isNewer(articles: Article | Article[] | undefined, kind: string): Promise<boolean> {
  const keys = [getArticleTimeStorageKey(kind), getArticleTimeStorageKey(kind, '')]
  const times = (await Promise.all(keys.map((key) => DataStorageUtils.get(key)))).filter((time) => time !== null)
  const newest = getNewest(articles)
  if (times.length) return newest > Math.max(...times.map(Number))
  if (newest) await DataStorageUtils.save(keys[0]!, newest) // what was out before the first visit is no news
  return false
}
/** Stores that the user has seen these articles. */
export const noteArticlesSeen = (articles: Article[], kind: string): Promise<void> =>
  DataStorageUtils.save(getArticleTimeStorageKey(kind), getNewest(articles))

/** Whether there is an article that the user hasn't seen. */
export async function hasNewArticle(): Promise<boolean> {
  const notes = CMSManager.getCacheData('NOTE') ?? (await CMSManager.getData({ type: 'NOTE' }))
  if (!notes) return false
  return (await isNewer(notes.encyclopedia, BAIKE_TIME)) || (await isNewer(notes.hot, RECOMMEND_TIME))
}
