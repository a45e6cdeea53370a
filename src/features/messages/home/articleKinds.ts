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

/** The kinds of articles, each with the storage key for what the user has seen of it. */
const seenKeys = { hot: RECOMMEND_TIME, encyclopedia: BAIKE_TIME }
export type ArticleKind = keyof typeof seenKeys

/** The articles of one kind; undefined before they have loaded. For observers. */
export const getArticles = (kind: ArticleKind): Article[] | undefined => CMSManager.getCacheData('NOTE')?.[kind]

/** Whether there is an article that the user hasn't seen. */
export const hasNews = (kind: ArticleKind): Promise<boolean> => isNewer(getArticles(kind), seenKeys[kind])

/** Stores that the user has seen all articles of this kind. */
export async function noteSeen(kind: ArticleKind): Promise<void> {
  const articles = getArticles(kind)
  if (!articles?.length || !(await hasNews(kind))) return
  await noteArticlesSeen(articles, seenKeys[kind])
  AppEventEmitter.emit(AppEventEmitter.EVENT.UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT)
}
