import { observable, runInAction } from 'mobx'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import type { DirectionalNotice } from '../http/requests/region'

const maxKept = 50
const getKey = () => `HOME_CLOSED_NOTICES_${currentUserStore.apikey}`

/** The cloud's notices that the user has closed. They aren't shown again. */
export const closedNotices = observable({
  texts: [] as string[],
  /** True after the user has closed a notice: no other is shown until the next start of the app. */
  isQuiet: false,
})

/** Whether there is a notice that the user hasn't closed. */
export const isNoticeOpen = ({ content }: Partial<DirectionalNotice>): boolean =>
  Boolean(content) && !closedNotices.texts.includes(content!)

export async function readClosedNotices(): Promise<void> {
  const key = getKey()
  const texts = (await DataStorageUtils.get<string[]>(key)) ?? []
  if (key === getKey()) runInAction(() => (closedNotices.texts = texts))
}
export async function closeNotice(text: string): Promise<void> {
  const addText = (texts: readonly string[]) => [...new Set([...texts, text])].slice(-maxKept)
  runInAction(() => {
    closedNotices.texts = addText(closedNotices.texts)
    closedNotices.isQuiet = true
  })
  await DataStorageUtils.change<string[]>(getKey(), (texts) => addText(texts ?? []))
}
/** Clears the list when the user signs out. What is stored stays, for their next sign-in. */
export const forgetClosedNotices = (): void =>
  runInAction(() => {
    closedNotices.texts = []
    closedNotices.isQuiet = false
  })
