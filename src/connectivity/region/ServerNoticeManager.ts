import { LogUtil } from '../../core/log/LogUtil'
import { type ServerNotice, serverNoticeStore } from '../../core/session/ServerNoticeStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { nameFailure } from '../http/failure'
import { queryServerNotice } from './regionHttp'

/** A notice that was loaded within this time isn't loaded again: a start does so just before it connects. */
const minInterval = 3000

let instance: ServerNoticeManager | undefined

/** Fetches the cloud's notice to all users. One that the user has closed isn't shown again. */
export class ServerNoticeManager {
  private askedAt = 0

  /** The only manager. The first call loads the notice. */
  static getInstance(): ServerNoticeManager {
    if (!instance) {
      instance = new ServerNoticeManager()
      void instance.load()
    }
    return instance
  }

  /** Loads the notice again. Called with each new connection. */
  async refresh(): Promise<void> {
    if (Date.now() - this.askedAt > minInterval) await this.load()
  }
  /** Loads the notice and shows it, or hides a withdrawn one. */
  async load(): Promise<void> {
    this.askedAt = Date.now()
    try {
      const reply = await queryServerNotice()
      if (reply?.error) return LogUtil.warn(`ServerNoticeManager: ${reply.error}`)
      const { notice, url }: ServerNotice = reply?.data ?? reply ?? {}
      const closed = await DataStorageUtils.get<string>(StorageKeys.SERVER_NOTICE)
      if (notice && notice !== closed) serverNoticeStore.show({ notice, url })
      else serverNoticeStore.hide() // the cloud has withdrawn it
    } catch (error) {
      this.askedAt = 0 // the connection that comes now is a new chance
      LogUtil.warn(`ServerNoticeManager: ${nameFailure(error)}`)
    }
  }

  async _closeServerNotice(): Promise<void> {
    serverNoticeStore.hide()
    await DataStorageUtils.save(StorageKeys.SERVER_NOTICE, serverNoticeStore.noticeObject.notice)
  }
}
