import { when } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { isReplaced } from '../../../connectivity/socket/wsErrors'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { nameFailure } from '../../../core/errors/nameFailure'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { isExpected, pressLifetime } from '../../../core/util/isExpected'
import { phone } from '../../../native/phone'
import { PhoneModule } from '../../../native/services'
import type { WidgetTask } from '../../../native/widgets'
import type { Thing } from '../../../things/model/Thing'
import { AndroidAppWidgetStore, singleWidget } from '../core/single'
import { allThings } from './allThings'
import { selectShowable } from './DeviceController'
import { createCommands, createSummary } from './records'
import { getWidgetUser, WidgetController } from './WidgetController'

/** In ms. Devices of the home network are found a moment after the app has started. */
const nearbyTimeout = 2000

/** Why a touch has failed that has reached neither the cloud nor the device. */
const nameSilence = (): TextKey =>
  netWorkStore.network.isNetConnected ? 'OPERATION_FAIL_CHECK_NETWORK_RETRY' : 'CURRENT_NETWORK_NOT_USABLE'
/** Shows a toast of the phone itself, as the app may have no screen. */
const showToast = (key: TextKey) => PhoneModule.showToast(I18n.t(key))

/** The smallest widgets: a touch toggles one device, over the cloud, the home network or Bluetooth. */
class SingleController extends WidgetController {
  protected readonly name = 'AndroidAppWidgetUtil'

  get shownIds(): string[] {
    return Object.keys(AndroidAppWidgetStore.record.singleAppWidgetDevices)
  }
  getSingleAppWidgetThingList(): Thing[] {
    return selectShowable(allThings.list, ({ template }) => Boolean(template.isSupportSingleAppWidget))
  }

  saveLogin(): Promise<void> {
    return AndroidAppWidgetStore.change((record) => {
      record.isNotLogin = !currentUserStore.at
      if (currentUserStore.at) record.currentUserId = getWidgetUser()
    })
  }
  updateAll(): Promise<unknown> {
    return singleWidget.updateAll()
  }

  protected async reconcile(isCurrent: () => boolean): Promise<void> {
    await AndroidAppWidgetStore.init()
    if (!isCurrent() || !currentUserStore.at || !this.shownIds.length) return
    await allThings.load(this.shownIds)
    if (!isCurrent()) return
    const things = new Map(this.getSingleAppWidgetThingList().map((thing) => [thing.deviceid, thing]))
    const { isComplete } = allThings
    await AndroidAppWidgetStore.change(({ singleAppWidgetDevices: devices }) => {
      for (const [id, device] of Object.entries(devices)) {
        const thing = things.get(id)
        if (thing) devices[id] = createSummary(thing)
        else if (isComplete) device.isNotExist = true
      }
    })
  }

  updateDevice(thing: Thing): Promise<unknown> {
    return attempt(`${this.name} device`, async () => {
      const { deviceid } = thing
      if (!this.hasInit || !this.shownIds.includes(deviceid)) return
      await AndroidAppWidgetStore.change(({ singleAppWidgetDevices: devices }) => {
        if (devices[deviceid]) devices[deviceid] = createSummary(thing)
      })
      await this.updateAll()
    })
  }
  deleteDevice({ deviceid }: Thing): Promise<unknown> {
    return attempt(`${this.name} deletion`, async () => {
      if (!this.hasInit || !this.shownIds.includes(deviceid)) return
      await AndroidAppWidgetStore.change(({ singleAppWidgetDevices: devices }) => {
        delete devices[deviceid]
      })
      await this.updateAll()
    })
  }

  /** Handles a touch on a widget: toggles its device, and shows a toast if that fails. */
  async clickSingleAppWidget(task: WidgetTask, touchedAt: number): Promise<void> {
    const deviceid = String(task.deviceid)
    // the user means the state that the widget shows: the device may have been switched since
    await AndroidAppWidgetStore.init()
    const isOff = AndroidAppWidgetStore.record.singleAppWidgetDevices[deviceid]?.isOff
    const thing = await attempt(`${this.name} home`, () => this.loadThing(deviceid), pressLifetime)
    if (!currentUserStore.at) return
    try {
      const failure = thing ? await this.toggle(thing, touchedAt, isOff) : nameSilence()
      if (failure) showToast(failure)
    } catch (error) {
      LogUtil.warn(`${this.name} click ${nameFailure(error)}`)
      showToast(nameSilence())
    }
  }
  /** Finds a widget's device, which may need its home to be loaded first. */
  private async loadThing(deviceid: string): Promise<Thing | undefined> {
    if (this.isNeedInit()) await this.init()
    if (!this.shownIds.includes(deviceid)) return undefined
    if (!allThings.find(deviceid)) await allThings.load([deviceid]) // its home may not have answered before
    return allThings.find(deviceid)
  }
  /** Toggles the device. Returns a text for the user if that fails. */
  private async toggle(thing: Thing, touchedAt: number, isOff?: boolean): Promise<TextKey | undefined> {
    const device = AndroidAppWidgetStore.record.singleAppWidgetDevices[thing.deviceid]!
    const isReached = () => thing.online || thing.mdns
    if (device.isOffline && !isReached()) await when(isReached, { timeout: nearbyTimeout }).catch(() => undefined)
    if (device.isOffline && !isReached()) return 'DEVICE_OFFLINE_TEXT'
    if (!isExpected(touchedAt)) return 'OPERATE_FAIL'
    const { turnOn, turnOff } = createCommands(thing)
    void this.countUse()
    const path = thing.mdns ? (thing.protocol.getToggleApi?.() ?? '') : ''
    const params = (isOff ?? device.isOff) ? turnOn : turnOff
    // once: a relay that turns off by itself would open a gate again with a second command
    const { error } = await OperatorUtils.handleWithVibrate(thing, params, path, true)
    if (isReplaced({ error })) return undefined // the newer touch shows how it went
    if (error !== 0) return netWorkStore.network.isNetConnected ? 'OPERATE_FAIL' : 'CURRENT_NETWORK_NOT_USABLE'
    await this.updateDevice(thing) // here, as the phone stops the program once the touch is dealt with
    return undefined
  }
  /** Counts a touch in the cloud's statistics, which go by the app name in this request. */
  private async countUse(): Promise<void> {
    const { at } = currentUserStore
    if (at)
      await UserHttp.getUserProfile(at, `Orvane_android_widget_v_${phone.appVersion}`).catch((error: unknown) =>
        LogUtil.info(`${this.name} use ${nameFailure(error)}`),
      )
  }
}

export const AndroidAppWidgetUtil = new SingleController()
