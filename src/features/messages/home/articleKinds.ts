import { BAIKE_TIME, isNewer, noteArticlesSeen, RECOMMEND_TIME } from '../../../connectivity/content/articles'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'

export interface Article {
  pageid: string
  title: string
  link: string
  image?: string
  desc?: string
  /** In ms. */
  publicDate?: number
}

/** The content service's articles, and under what it is kept which of them the user has seen. */
const seenKeys = { hot: RECOMMEND_TIME, encyclopedia: BAIKE_TIME }
export type ArticleKind = keyof typeof seenKeys

/** Nothing before they have loaded. For observers. */
export const getArticles = (kind: ArticleKind): Article[] | undefined => CMSManager.getCacheData('NOTE')?.[kind]

export const hasNews = (kind: ArticleKind): Promise<boolean> => isNewer(getArticles(kind), seenKeys[kind])

export async function noteSeen(kind: ArticleKind): Promise<void> {
  const articles = getArticles(kind)
  if (!articles?.length || !(await hasNews(kind))) return
  await noteArticlesSeen(articles, seenKeys[kind])
  AppEventEmitter.emit(AppEventEmitter.EVENT.UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT)
}
