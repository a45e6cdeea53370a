import { action, observable, observableRef, runInAction } from 'mobx'
import { InfraredApi, type RemoteRecord } from '../../../connectivity/infrared/InfraredApi'
import {
  AC_KEY_MODE,
  AC_KEY_POWER,
  AC_KEY_WIND_L,
  AC_KEY_WIND_U,
  type AcStatus,
  ELECTRIC_TYPE_AC,
  FLAG_LEARN_FAIL,
  FLAG_LEARN_SUCCESS,
  FLAG_LEARNING,
  type LearnFlag,
} from '../../../connectivity/infrared/InfraredConstants'
import { InfraredStore } from '../../../connectivity/infrared/InfraredStore'
import {
  type Brand,
  type Candidate,
  type ExtendedKey,
  isOnline,
  isShareReceiverThing,
  type KeyTable,
  YkInfraredHelper,
} from '../../../connectivity/infrared/YkInfraredHelper'
import { kitTimeout } from '../../../core/config/infrared'
import { nameFailure } from '../../../core/errors/nameFailure'
import { VibrateManager } from '../../../core/events/VibrateManager'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { closeAll, globalPush } from '../../../core/navigation/navigation'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { toNumber, toText } from '../../../core/util/outside'
import type { ApplianceType, InfraredSend, RemoteControl } from '../../../native/infrared'
import { inTurn } from '../../../things/changes/changeRecord'
import { paramsOf } from '../../../things/changes/ofThing'
import { ask } from '../../../things/model/askCloud'
import { isOwners } from '../../../things/settings/deviceRows'
import { toast } from '../../../ui/toasts/ToastUtil'
import { homepage } from '../../../things/model/homepage'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { PROTOCOL, reported, reportedAs, reportedText } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { isNetConnected } from '../../../ui/toasts/isNetConnected'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { firstStatus, hasTemperature, pressAc, toAcKey } from './acState'

interface Pressed {
  key: string
  navigation: ScreenNavigation
}
type Page = Pick<Pressed, 'navigation'>

/** How long the blaster waits for a key of the old remote. */
export const learnSeconds = 10
/** The number by which the infrared kit recognises a learned code, in place of the format of its own codes (`zip`). */
const learnedFormat = 2
/**
 * In ms. A key that couldn't be sent within this time is dropped: the user may have pressed it again, and “power” twice
 * means off.
 */
const keyLifetime = 5000
/** The part of a code that is sent: all but its first two characters. */
const toCommand = (srcCode: string): string => srcCode.slice(2)

const readModel = (value: unknown): 1 | 2 => (toNumber(value) === 2 ? 2 : 1)

/** The state of a blaster, with the search for a new remote, or of one of its remotes, with its keys. */
export class INFRARED_PROTOCOL extends PROTOCOL {
  @reportedText accessor macAddress = ''
  @reportedAs(readModel) accessor ir_device_type: 1 | 2 = 1
  /**
   * The numbers and names of the kind of appliance, its maker and its remote, as the infrared kit has them: the phone's
   * third-party module for remotes. On a blaster: those of the search for a new remote.
   */
  @observable accessor tid = 0
  @observable accessor tname = ''
  @reported accessor bid: unknown = undefined
  @observable accessor bname = ''
  @reportedText accessor rid = ''

  @observableRef accessor remoteControl: RemoteControl | undefined = undefined
  /** The remote's keys with their codes. */
  @observableRef accessor rcCommand: KeyTable = {}
  /** The keys that are listed below the remote on the screen, as they have no fixed place on it. */
  @observableRef accessor exKeys: readonly ExtendedKey[] = []
  @observableRef accessor brandList: readonly Brand[] = []
  /** The remotes found for the chosen maker, which the user tries one after the other. */
  @observableRef accessor matchRCList: readonly Candidate[] = []
  @observable accessor curRcIndex = 0
  /** Remotes with the code that has worked; the user chooses one of them. */
  @observableRef accessor chosenRCList: readonly Candidate[] = []
  @observable accessor chosenRcIndex = 0
  /** The air conditioner's state, as this phone has sent it last. */
  @observableRef accessor acStatus: AcStatus = firstStatus
  /** Whether a key is being learned, or how that has ended. Undefined when the user has seen it. */
  @observable accessor learnFlag: LearnFlag | undefined = undefined
  @observable accessor learnCountdown = learnSeconds
  /** Whether the blaster has received a code. If learning fails all the same, the cloud couldn't store the code. */
  hasSignal = false
  private countdown?: ReturnType<typeof setInterval>
  /** Counts the times that learning was started or ended: answers to older ones are ignored. */
  private attempt = 0
  /** The state of the air conditioner that the user wants now. */
  private latestState?: InfraredSend

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'tid') this.tid = toNumber(value)
    else if (key === 'tname' || key === 'bname') this[key] = toText(value)
    else super.updateParam(key, value, params)
  }

  /** Whether this is a remote, not the blaster itself. */
  get isSubDevice(): boolean {
    return Boolean(this.thing.parentid)
  }
  get curRc(): Candidate | undefined {
    return this.matchRCList[this.curRcIndex]
  }
  /** Whether on and off are two keys. */
  hasPowerOff(): boolean {
    return 'poweroff' in this.rcCommand
  }
  isTempDisabled(): boolean {
    return !hasTemperature(this.acStatus)
  }

  /** Whether the blaster is online: the app's cloud or the infrared kit's says so. */
  _isMainThingOnline(): boolean {
    const { parentid = '' } = this.thing
    const blaster = ThingsStore.findDeviceEntityById(parentid) ?? this.thing
    const online = blaster.online || InfraredStore.getOnlineStatus(blaster.deviceid) === true
    if (!online) void this.queryOnlineState() // for the next press
    return isOnline({ online })
  }
  /** Whether the device and the phone are online. */
  private isReachable(): boolean {
    return isOnline(this.thing) && isNetConnected()
  }

  /** Turns the blaster's night light on or off. False if the blaster or the phone is offline. */
  turnNightLight(isOn: boolean): boolean {
    if (!this._isMainThingOnline() || !this.isReachable()) return false
    void YkInfraredHelper.sendNightLightByYkSdk(this.thing, { macAddress: this.macAddress, isOn })
    void this.queryOnlineState() // if the blaster is offline, the page says so
    return true
  }

  // A remote

  /** Loads the last state that this phone has sent to the air conditioner, which reports none. */
  async getAcStatus(): Promise<void> {
    if (this.tid !== ELECTRIC_TYPE_AC) return
    const status = (await InfraredStore.getAcStatus(this.thing.deviceid)) ?? firstStatus
    runInAction(() => (this.acStatus = status))
  }
  /**
   * Asks the infrared kit's cloud whether the blaster is online, as the app's cloud doesn't know. Its remotes are
   * online with it.
   */
  async queryOnlineState(): Promise<void> {
    const { macAddress, ir_device_type, thing } = this
    if (!macAddress) return
    const reply = await InfraredApi.queryDeviceStateByYkApi({ macAddress, ir_device_type }).catch((error: unknown) =>
      LogUtil.warn('INFRARED_PROTOCOL state ', nameFailure(error)),
    )
    if (reply?.code !== 0) return
    const online = reply.message !== 'offline'
    for (const deviceid of [thing.deviceid, thing.parentid].filter((id) => id !== undefined)) {
      InfraredStore.saveOnlineStatus(deviceid, online)
      const current = ThingsStore.findDeviceEntityById(deviceid)
      if (current) current.online = online
    }
  }
  /** Loads the keys of this remote. */
  async getRemoteControl(): Promise<RemoteControl | null> {
    const { macAddress, rid } = this
    if (!rid) return null
    const remote = await YkInfraredHelper.getRemoteControl({ macAddress, rid })
    await this.getAcStatus() // before any key can be pressed
    if (remote && rid === this.rid) this.showRemote(remote)
    return remote
  }
  @action private showRemote(remote: RemoteControl): void {
    const { rid, rcCommand } = remote
    this.remoteControl = remote
    this.rid = rid
    this.rcCommand = rcCommand
    this.exKeys = YkInfraredHelper.getExKeyCodes({ rcCommand, tid: this.tid })
  }

  /** Sends the code of a pressed key. */
  _onPress({ key }: Pick<Pressed, 'key'>): void {
    if (!this._isMainThingOnline() || !this.isReachable()) return
    this.sendKey(key)
  }
  /** Sends the learned code of a key, or else the kit's. */
  private sendKey(key: string): void {
    const command = Object.hasOwn(this.rcCommand, key) ? this.rcCommand[key] : undefined
    const learned = toText(this.params['learnCodes']?.[key])
    const srcCode = learned || command?.srcCode
    if (!command || !srcCode) return
    VibrateManager.getInstance().vibrate(this.thing)
    const code: InfraredSend = {
      ...this.address,
      zip: learned ? learnedFormat : this.remoteControl?.zip,
      rc_command_type: learned ? 2 : 1,
      rc_command: toCommand(srcCode),
      srcCode,
    }
    if (this.tid === ELECTRIC_TYPE_AC) return void this.sendState(code)
    const pressedAt = Date.now()
    void this.checkSent(YkInfraredHelper.sendInfraredCode(code, () => Date.now() - pressedAt < keyLifetime))
  }
  /** Waits until a code is sent. If that fails, asks whether the blaster is offline, so that the page says so. */
  private async checkSent(sending: Promise<Result | undefined>): Promise<void> {
    if ((await sending)?.error) void this.queryOnlineState()
  }
  /** Sends an air conditioner its whole state. While one is being sent, only the newest waits. */
  private sendState(code: InfraredSend): Promise<unknown> {
    this.latestState = code
    const pressedAt = Date.now()
    // an old state isn't sent any more: the phone may have slept since the press
    const isWanted = () => this.latestState === code && Date.now() - pressedAt < kitTimeout
    return inTurn(`air conditioner ${this.thing.deviceid}`, async () => {
      if (isWanted()) await this.checkSent(YkInfraredHelper.sendInfraredCode(code, isWanted))
    })
  }
  /** The fields that tell the infrared kit which blaster sends a code. */
  private get address(): Pick<InfraredSend, 'isShareReceiver' | 'macAddress' | 'ir_device_type'> {
    const { thing, macAddress, ir_device_type } = this
    return { isShareReceiver: isShareReceiverThing(thing), macAddress, ir_device_type }
  }

  /** Whether the remote has codes for a press on this key: many air conditioners don't swing in both directions. */
  canPressAc(key: string): boolean {
    if (key !== AC_KEY_WIND_U && key !== AC_KEY_WIND_L) return true
    const next = pressAc(this.acStatus, key)[key]
    return Object.keys(this.rcCommand).some((code) => code.includes(`_${next}_`))
  }
  /**
   * The state after a press on this key. States without a code are skipped: many air conditioners only cool, and not below
   * 18 °C. If the key leads to none with a code, the present state stays, or if that has none, another mode is chosen.
   */
  private getPressed(key: string): AcStatus {
    // five presses lead through all modes, and through all values of the other keys
    const press = (pressed: string) => [1, 2, 3, 4, 5].map((count) => pressAc(this.acStatus, pressed, count))
    const states = [...press(key), pressAc(this.acStatus, AC_KEY_POWER), ...press(AC_KEY_MODE)]
    return states.find((state) => Object.hasOwn(this.rcCommand, toAcKey(state))) ?? states[0]!
  }
  /** Changes the air conditioner's state by a pressed key, and sends the whole new state. */
  @action _onPressAc({ key }: Pick<Pressed, 'key'>): void {
    if (!this._isMainThingOnline() || !this.isReachable()) return
    const isTurnedOff = key === AC_KEY_POWER && this.acStatus.POWER
    this.acStatus = isTurnedOff ? { ...this.acStatus, POWER: false } : this.getPressed(key)
    void InfraredStore.saveAcStatus(this.thing.deviceid, this.acStatus)
    this.sendKey(isTurnedOff ? 'off' : toAcKey(this.acStatus))
  }

  /** Learns the code of a key from the old remote. */
  _onLongPress({ key, navigation }: Pressed): void {
    if (!this._isMainThingOnline() || !this.isReachable() || !this.isSubDevice) return
    if (!isOwners(this.thing)) return toast('SHARED_NOT_AUTH')
    if (this.tid === ELECTRIC_TYPE_AC) return toast('YK_INFRARED_THIS_TYPE_NOT_SUPPORT_STUDY')
    navigation.push('InfraredLearnRcScreen', { thing: this.thing, key })
    void this._startLearn({ key })
  }
  /** Makes the blaster listen to the old remote for ten seconds, and stores the code that it receives for the key. */
  async _startLearn({ key }: Pick<Pressed, 'key'>): Promise<void> {
    const attempt = ++this.attempt
    this.hasSignal = false
    runInAction(() => (this.learnFlag = FLAG_LEARNING))
    this._setLearnCountdownInterval()
    const { dataStatus, data } = await YkInfraredHelper.startLearnByYkSdk({ macAddress: this.macAddress })
    const isWanted = attempt === this.attempt
    if (!isWanted || !dataStatus) return // the page is closed, or the countdown will show the failure
    this._clearLearnCountdownInterval()
    this.hasSignal = dataStatus === 'DATA_LEARNING_SUCCESS' && Boolean(data)
    const isLearned = this.hasSignal && (await this.saveCode(key, data!))
    if (attempt === this.attempt) runInAction(() => (this.learnFlag = isLearned ? FLAG_LEARN_SUCCESS : FLAG_LEARN_FAIL))
  }
  /** Stores a learned code. Codes that another phone has added meanwhile stay. */
  private saveCode(key: string, code: string): Promise<boolean> {
    const readCodes = ({ params }: Thing): Record<string, string> => params['learnCodes'] ?? {}
    const codesOf = paramsOf(this.thing, ['learnCodes'], readCodes, (learnCodes) => ({ learnCodes }))
    return codesOf.change((codes) => ({ ...codes, [key]: code }))
  }
  /** Counts down the time to press a key of the old remote. At its end learning has failed. */
  _setLearnCountdownInterval(): void {
    this._clearLearnCountdownInterval()
    runInAction(() => (this.learnCountdown = learnSeconds))
    this.countdown = setInterval(() => {
      runInAction(() => this.learnCountdown--)
      if (this.learnCountdown > 0) return
      this._onBackFromLearnPage()
      runInAction(() => (this.learnFlag = FLAG_LEARN_FAIL))
    }, 1000)
  }
  _clearLearnCountdownInterval(): void {
    clearInterval(this.countdown)
  }
  _clearLearnFlag(): void {
    runInAction(() => (this.learnFlag = undefined))
  }
  _stopLearn(): Promise<void> {
    return YkInfraredHelper.learnStopByYkSdk({ macAddress: this.macAddress })
  }
  /** The page is closed: ends learning, and ignores a later answer. */
  _onBackFromLearnPage(): void {
    this.attempt++
    if (this.learnFlag === FLAG_LEARNING) void this._stopLearn()
    this._clearLearnCountdownInterval()
    this._clearLearnFlag()
  }
  /** Explains how another key is learned. */
  _onPressContinueLearn(): void {
    DialogUtil.createNormalDialog({
      desc: I18n.t('LONG_PRESS_TO_LEARN_STATUS'),
      confirmText: I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN'),
    })
    this._clearLearnFlag()
  }

  // A blaster that finds a new remote

  /** Notes for which kind of appliance the user wants a remote, and drops the results of an earlier search. */
  @action choose(tid: ApplianceType, tname: string): void {
    Object.assign(this, { tid, tname, brandList: [], matchRCList: [] })
    void InfraredStore.saveAcStatus(this.thing.deviceid, firstStatus) // the last search was for another air conditioner
  }
  async getBrandList(): Promise<readonly Brand[]> {
    const { macAddress, tid } = this
    const brands = await YkInfraredHelper.getBrandListByYkSdk({ macAddress, tid: tid as ApplianceType })
    if (tid === this.tid) runInAction(() => (this.brandList = brands))
    return brands
  }
  /** Searches for remotes of the chosen maker. True if some were found. */
  async getMatchRCList(): Promise<boolean> {
    const { macAddress, tid, bid } = this
    const search = YkInfraredHelper.getMatchRcListByYkSdk({ macAddress, tid: tid as ApplianceType, bid })
    if (!(await LoadingUtil.during(search))) return false
    const found = await search
    if (!found) {
      toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      return false
    }
    runInAction(() => {
      this.matchRCList = found
      this.curRcIndex = 0
    })
    if (!found.length) toast('YK_INFRARED_NOT_FOUND_REMOTE_CONTROL')
    return found.length > 0
  }
  /** Sends the code of the remote that is being tried. False if nothing was sent. */
  sendTestCode(): boolean {
    const command = this.curRc?.rc_command
    if (command === undefined || !this.isReachable()) return false
    VibrateManager.getInstance().vibrate(this.thing)
    const code = { zip: undefined, rc_command_type: 1, rc_command: command, srcCode: command } as const
    void this.checkSent(YkInfraredHelper.sendInfraredCodeInTest({ ...this.address, ...code }))
    return true
  }

  /** The appliance hasn't reacted: skips remotes with the same code. True if there is another one to try. */
  @action _onPressNo(): boolean {
    if (!this.isReachable()) return false
    const { curRc: current } = this
    this.matchRCList = this.matchRCList.filter((one) => one === current || one.rc_command !== current?.rc_command)
    this.curRcIndex = this.matchRCList.indexOf(current!)
    const hasNext = this.curRcIndex < this.matchRCList.length - 1
    if (hasNext) this.curRcIndex++
    else toast('YK_INFRARED_NOT_FOUND_REMOTE_CONTROL')
    return hasNext
  }
  /** The appliance has reacted: the user can choose between all remotes with this code. */
  async _onPressYes({ navigation }: Page): Promise<void> {
    const { curRc: current } = this
    if (!this.isReachable() || !current) return
    const same = this.matchRCList.filter(({ rc_command }) => rc_command === current.rc_command)
    if ((await this.showFirst(same)) && navigation.isFocused())
      navigation.push('InfraredSelectRcScreen', { thing: this.thing })
  }
  /** Shows the next remote with the code that has worked. */
  async _onPressNext(): Promise<void> {
    if (!this.isReachable()) return
    const next = this.chosenRcIndex + 1
    if (next < this.chosenRCList.length) await this.showFirst(this.chosenRCList, next)
    else toast('YK_INFRARED_NOT_FOUND_REMOTE_CONTROL')
  }
  /** Shows the first of these remotes, from `start` on, whose keys can be loaded. Without any, the shown one stays. */
  private async showFirst(remotes: readonly Candidate[], start = 0): Promise<boolean> {
    const { macAddress } = this
    let isOver = false
    const search = async () => {
      for (const { rid } of remotes.slice(start)) {
        if (isOver) break
        const remote = await YkInfraredHelper.getRemoteControl({ macAddress, rid })
        if (remote) return remote
      }
      return undefined
    }
    // all remotes together get the time of one request, as the kit may be silent
    const searching = CommonUtils.timeoutCall(search, kitTimeout).catch(() => undefined)
    const isAwaited = await LoadingUtil.during(searching)
    isOver = true
    if (!isAwaited) return false
    const found = await searching
    await this.getAcStatus()
    if (!found) {
      toast('YK_INFRARED_KEYS_MISSING')
      return false
    }
    runInAction(() => {
      this.showRemote(found)
      this.chosenRCList = remotes
      this.chosenRcIndex = remotes.findIndex(({ rid }) => rid === found.rid)
    })
    return true
  }

  /** Adds the chosen remote to the home, and opens the page for its name. */
  async _onPressOk({ navigation }: Page): Promise<void> {
    const { thing, remoteControl, macAddress, ir_device_type, tid, tname, bid, bname } = this
    if (!this.isReachable() || !remoteControl) return
    const { rid } = remoteControl
    const record: RemoteRecord = {
      thirdPartyName: `${tname}-${rid}`,
      thirdPartyDeviceId: `${macAddress}-${rid}`,
      parentid: thing.deviceid,
      macAddress,
      ir_device_type,
      rid,
      tid,
      tname,
      bid,
      bname,
    }
    const reply = await ask(() => InfraredApi.addInfraredRcByQxApi(record), {
      failure: 'YK_INFRARED_ADD_REMOTE_CONTROL_FAIL',
    })
    if (!reply) return
    const deviceid: string | undefined = reply.data?.thingList?.[0]?.itemData['deviceid']
    if (!deviceid) return toast('YK_INFRARED_ADD_REMOTE_CONTROL_FAIL')
    if (tid === ELECTRIC_TYPE_AC) void InfraredStore.saveAcStatus(deviceid, this.acStatus) // as the user has left it
    await LoadingUtil.during(homepage().catch(() => undefined)) // the remote is there; the next load shows it
    closeAll(navigation)
    globalPush('RenameScreen', { deviceid, defaultName: record.thirdPartyName, uiid: thing.uiid })
  }
}
