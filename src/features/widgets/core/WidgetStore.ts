import { LogUtil } from '../../../core/log/LogUtil'
import { secrets } from '../../../core/session/secrets'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { phone } from '../../../native/phone'
import type { WidgetMap, WidgetTask } from '../../../native/widgets'
import { type KindNames, type WidgetKind, widgetKinds } from './kinds'
import { SharedRecord } from './SharedRecord'

/** The sign-in that a widget uses while the app is closed. */
export interface WidgetLogin {
  isNotLogin: boolean
  /** Left out after a sign-out: the stored one stays. */
  currentUserId?: string
  /** Where a touch on the widget is sent, and the user's token for it. */
  requestUrl: string
  userAt: string
}
/** What a widget stores of a device or scene. `isNotExist`: it is gone, or can't be shown any more. */
export type Item = object & { isNotExist?: boolean }

/** Storage keys that all kinds of widgets share. */
const shared = { isNotLogin: 'isNotLogin', currentUserId: 'currentUserId' } as const
const noUser = ' '

/** What the widgets of one kind show, and what their touches need, for all programs of the app. */
export class WidgetStore<I extends Item = Item> {
  /** The widgets as they were read last, by id. */
  data: WidgetMap<I> = {}
  /** Null, when nothing is stored, counts as signed in. */
  isNotLogin: boolean | null = false
  currentUserId = ''
  requestUrl = ''
  userAt = ''
  /** The task of the widget that is being set up. */
  createTaskData: Partial<WidgetTask> = {}
  private readonly names: KindNames
  private readonly record: SharedRecord<WidgetMap<I>>

  constructor(readonly kind: WidgetKind) {
    this.names = widgetKinds[kind]
    this.record = new SharedRecord(this.names.keys.data)
  }

  /** Reads everything anew: another program may have changed it, or another user signed in. */
  async init(): Promise<void> {
    if (!phone.isAndroid) return
    const { url, at } = this.names.keys
    const [data, isNotLogin, currentUserId, requestUrl, userAt] = await Promise.all([
      this.record.read(),
      DataStorageUtils.get<boolean>(shared.isNotLogin),
      DataStorageUtils.get<string>(shared.currentUserId),
      DataStorageUtils.get<string>(url),
      secrets.get<string>(at),
    ])
    Object.assign(this, { data, isNotLogin })
    this.currentUserId = currentUserId || noUser
    this.requestUrl = requestUrl ?? ''
    this.userAt = userAt ?? ''
    LogUtil.info(this.names.TAG, ' store ', Object.keys(data).length)
  }

  /** Changes the widgets as they are now, whatever other programs have done meanwhile. Fails if the storage does. */
  async change(next: (data: WidgetMap<I>) => void): Promise<void> {
    if (phone.isAndroid) this.data = await this.record.change(next)
  }

  /**
   * Stores the sign-in for the widgets. Deletes the token first at a sign-out and writes it last at a sign-in, so that no
   * touch is sent for the wrong user.
   */
  async saveLogin(login: WidgetLogin): Promise<void> {
    if (!phone.isAndroid) return
    const { url, at } = this.names.keys
    if (!login.userAt) await secrets.delete(at)
    await DataStorageUtils.save(shared.isNotLogin, login.isNotLogin)
    if (login.currentUserId) await DataStorageUtils.save(shared.currentUserId, login.currentUserId)
    await DataStorageUtils.save(url, login.requestUrl)
    if (login.userAt) await secrets.replace(at, () => login.userAt)
    Object.assign(this, login)
  }
}
