import { observable, runInAction } from 'mobx'
import type { messageListStore } from './MessageListStore'

const loaded = observable.box<typeof messageListStore>(undefined, { deep: false })

/** The user's messages; undefined until that part of the app has loaded, which the first page doesn't wait for. */
export const findMessages = (): typeof messageListStore | undefined => loaded.get()

/** Loads the part of the app that reads and stores messages. The messages themselves are loaded by its store. */
export async function loadMessages(): Promise<typeof messageListStore> {
  const part = await import('./MessageListStore')
  runInAction(() => loaded.set(part.messageListStore))
  return part.messageListStore
}
