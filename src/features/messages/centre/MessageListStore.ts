import { computed, runInAction } from 'mobx'
import type { ScreenNavigation } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { type MainType, MainTypes } from './message'
import { MessageList } from './MessageList'

const getKey = (): string => `MESSAGE_LAST_TIME_${currentUserStore.apikey}`

/** The user's messages, and which lists have something new. */
class MessageListStore {
  private readonly lists: Record<MainType, MessageList> = {
    systemMsg: new MessageList(MainTypes.SYSTEM),
    sceneMsg: new MessageList(MainTypes.SCENE),
    deviceMsg: new MessageList(MainTypes.DEVICE),
  }
  /** The message tab's navigation, while the tab exists. */
  screenCompNavigation: ScreenNavigation | null = null

  getMessageListInfo(mainType: MainType): MessageList {
    return this.lists[mainType]
  }
  @computed get hasRedPoint(): boolean {
    return Object.values(this.lists).some((list) => list.hasRedPoint)
  }

  /** Stores the time of the newest message that was seen. Without a message it is 0, so that the next one counts as new. */
  async changeLastMessageTime(ts: number | null, mainType: MainType): Promise<void> {
    const time = ts ?? 0
    runInAction(() => (this.lists[mainType].lastMessageTime = time))
    await DataStorageUtils.update(getKey(), { [mainType]: time })
  }
  async changeRedPointState(flag: boolean, mainType: MainType): Promise<void> {
    runInAction(() => (this.lists[mainType].isMarked = flag))
  }

  /** Loads the times of the newest seen messages, then the lists. */
  async initLastMessageTime(): Promise<void> {
    const key = getKey()
    const seen = await DataStorageUtils.get<Partial<Record<MainType, number>>>(key)
    if (key !== getKey()) return // another user has signed in
    runInAction(() => {
      for (const list of Object.values(this.lists)) list.noteSeenUntil(seen?.[list.mainType] ?? 0)
    })
    await this.refresh()
  }
  /** Reads all lists again. Returns one that couldn't be loaded. */
  async refresh(): Promise<MessageList | undefined> {
    const lists = Object.values(this.lists)
    const done = await Promise.all(lists.map((list) => list.refresh()))
    return lists.find((_, place) => !done[place])
  }
  async clearMessageList(): Promise<void> {
    for (const list of Object.values(this.lists)) list.empty()
  }
  /** Forgets all messages, at a sign-out. */
  clear(): void {
    for (const list of Object.values(this.lists)) list.forget()
  }
}

export const messageListStore = new MessageListStore()

declare module '../../../core/module' {
  interface Stores {
    messageListStore: MessageListStore
  }
}
