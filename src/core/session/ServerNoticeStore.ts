import { action, observable, observableRef } from 'mobx'

export interface ServerNotice {
  notice?: string
  /** The page with the details. */
  url?: string
}

/** The cloud's notice to all users, shown in a banner. */
class ServerNoticeStore {
  @observable accessor showNotice = false
  @observableRef accessor noticeObject: ServerNotice = {}

  @action show(notice: ServerNotice): void {
    this.noticeObject = notice
    this.showNotice = Boolean(notice.notice)
  }
  @action hide(): void {
    this.showNotice = false
  }
  async clear(): Promise<void> {
    this.show({})
  }
}

export const serverNoticeStore = new ServerNoticeStore()

declare module '../module' {
  interface Stores {
    serverNoticeStore: ServerNoticeStore
  }
}
