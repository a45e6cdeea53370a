import { observable, observableRef, runInAction } from 'mobx'
import { incompleteAnswer } from '../../../connectivity/http/failure'
import { isPrivate } from '../../../connectivity/lan/certificates'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { getTransport, LAN as localNetwork } from '../../../connectivity/operator/transport'
import { EventTrackUtil } from '../../../connectivity/statistics/EventTrackUtil'
import { rhythmSettings } from '../../../core/config/rhythm'
import { type Due, due } from '../../../core/due/due'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { isRecord, toRecord } from '../../../core/util/outside'
import { onNativeEvent } from '../../../native/events'
import { sendDatagram } from '../../../native/lan'
import { AudioRecordModule } from '../../../native/media'
import { inTurn } from '../../../things/changes/changeRecord'
import { isSame } from '../../../things/changes/mergeEdits'
import { readMissed } from '../../../things/changes/ofThing'
import { stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { toast } from '../../../ui/toasts/ToastUtil'
import { type LightNow, SoundAnalyser } from './analyser'
import { _createSendData, type RhythmPacket, toCd } from './frame'
import { RhythmHttp } from './RhythmHttp'
import { DEFAULT_COLOR_CUSTOM, firstSetting, readSetting, type RhythmScene, type RhythmSetting } from './scene'

const tag = 'RhythmShow '
const windowSize = 1024
const maxToken = 4_294_967_295
/** How long the app waits for a lamp's answer. A lamp that answers the start later joins the show then. */
const answerTimeout = 3000
const settingsKey = 'settings of the light show'
const silence = Array<number>(windowSize).fill(0)

type State = 'stopped' | 'starting' | 'running'
/** Shows the light of each lamp on the page, in the order of the show; undefined when the show has ended. */
type Painter = (lights?: readonly LightNow[]) => void

/** The requests for a show; lamps that can take part have them in their state object. */
interface Player {
  /** `gid` is the lamp's number in the show, `token` identifies the show. */
  getRhythmStartParams(gid: number, token: number): object
  getRhythmStopParams(): object
  getRhythmIdentifyParams(): object
  getRhythmApi(): string
  getRhythmIdentifyApi(): string
}
/** The lamp's requests for a show; undefined if it can't take part in one. */
const getPlayer = ({ protocol }: Thing): Player | undefined =>
  'getRhythmStartParams' in protocol ? (protocol as unknown as Player) : undefined
/** The lamp's address in the local network. */
const getAddress = (deviceid: string): string | undefined =>
  RequestQueueOperator.getServiceById(deviceid)?.addresses?.find((one) => one.includes('.') && isPrivate(one))

/** Sends a request on the local network only, because the cloud would be too slow. */
async function sendLocally(
  thing: Thing,
  getCommand: (player: Player) => [params: object, path: string],
): Promise<boolean> {
  const player = getPlayer(thing)
  if (!player) return false
  const [params, LAN] = getCommand(player)
  const { error } = await RequestQueueOperator.sendBy(getTransport(localNetwork)!, thing, params, { LAN })
  if (error) LogUtil.warn(tag, thing.deviceid, ' ', error)
  return error === 0
}
/** Whether another phone's show controls the lamp. */
function isInOtherShow(thing: Thing, ownToken: number): boolean {
  const { on, token = ownToken } = toCurrent(thing).params['rhythmLive'] ?? {}
  return on === 1 && token !== ownToken
}
const sendStop = (thing: Thing) => sendLocally(thing, (player) => [player.getRhythmStopParams(), player.getRhythmApi()])

declare module '../../../core/due/due' {
  interface DueKinds {
    /** The stop command for a lamp in a show: without it the lamp would stay in the show. */
    lightShow: { token: number }
  }
}
/** Stops a lamp that still waits for the frames of a show that has ended. True when it is in that show no longer. */
async function freeLamp({ id, detail }: Due<'lightShow'>): Promise<boolean> {
  const thing = ThingsStore.findDeviceEntityById(id)
  if (!thing) return true
  await readMissed(thing, ['rhythmLive']) // another phone may have begun a show with it
  return isInOtherShow(thing, detail.token) || sendStop(thing)
}
/** Sends the stop command again to lamps that have missed it. Returns a function that ends this. */
export const endShows = (): (() => void) =>
  due.follow('lightShow', {
    canFinish: ({ id }) =>
      !rhythmShow.playing.some(({ deviceid }) => deviceid === id) &&
      Boolean(ThingsStore.findDeviceEntityById(id)?.mdns),
    finish: freeLamp,
    late: freeLamp, // the show may have begun long ago, and the lamp doesn't leave it by itself
  })

/** The light show: lamps of the home follow the music that the phone hears. There is one show at a time. */
export class RhythmShow {
  @observable accessor state: State = 'stopped'
  @observable accessor isLoaded = false
  @observableRef accessor deviceids: readonly string[] = []
  @observableRef accessor group: { id: string; name: string } | undefined = undefined
  @observableRef accessor setting: RhythmSetting = firstSetting
  paint: Painter = () => {}
  /** The lamps of a show, also after they have left the home. */
  @observableRef accessor playing: readonly Thing[] = []
  /** Lamps that have accepted the start command. */
  private readonly accepted = observable.set<string>()

  /** Number of the latest start or stop: answers to an earlier start are ignored. */
  private run = 0
  /** The settings as the cloud has them. */
  private inCloud = firstSetting
  /** Changes made here so far: the page shows the cloud's settings again once the newest one is answered. */
  private edits = 0
  private readonly settings = stored<RhythmSetting>({
    key: settingsKey,
    getKnown: () => this.inCloud,
    read: async () => {
      const { error, data } = await RhythmHttp.requestConsoleInfo()
      if (error) throw { error }
      const hadScene = !isSame(this.inCloud.scene, firstSetting.scene)
      if (hadScene && !isRecord(toRecord(data?.settings)['scene'])) throw incompleteAnswer
      return readSetting(data?.settings)
    },
    write(next, fresh) {
      const changes = Object.entries(next).filter(([key, value]) => !isSame(value, fresh[key as keyof RhythmSetting]))
      return RhythmHttp.editRhythmSetting(Object.fromEntries(changes))
    },
    show: (record) => void (this.inCloud = record),
  })
  /** Identifies the show in all of its commands and frames. */
  private token = 0
  /** The number of the last frame. */
  private seq = 0
  /** Sound that is still too short to be analysed. */
  private samples: number[] = []
  private analyser?: SoundAnalyser | undefined
  private stopListening?: (() => void) | undefined
  /** Addresses to which a frame is being sent. */
  private readonly sending = new Set<string>()

  /** The chosen lamps of this home; a group may also have lamps of other homes. */
  get lights(): Thing[] {
    return this.deviceids.flatMap((id) => ThingsStore.findDeviceEntityById(id) ?? [])
  }

  /** Whether the lamp takes part; false if another phone has taken it or stopped it. */
  isPlaying({ deviceid, params, mdns }: Thing): boolean {
    const { on = 1, token = this.token } = params['rhythmLive'] ?? {}
    return Boolean(mdns) && this.accepted.has(deviceid) && on === 1 && token === this.token
  }

  /** Loads the settings and the chosen lamps; false if the cloud didn't answer. `opener`: the lamp whose page led here. */
  async load(opener?: string): Promise<boolean> {
    const { deviceids: before, edits } = this
    const { error, data } = await inTurn(settingsKey, () => RhythmHttp.requestConsoleInfo())
    if (error) return false
    const group = data?.rhythmGroupInfo
    const known = group?.id === this.group?.id ? this.deviceids : [] // an incomplete answer removes no lamps
    const deviceids = group
      ? (group.deviceList?.map(({ deviceid }) => deviceid) ?? known)
      : await this.readOwnList(opener)
    if (this.deviceids !== before || this.state !== 'stopped') return true // others were chosen meanwhile
    this.inCloud = readSetting(data?.settings)
    runInAction(() => {
      this.group = group && { id: group.id, name: group.name }
      this.deviceids = deviceids
      if (edits === this.edits) this.applySetting(this.inCloud)
      this.isLoaded = true
    })
    return true
  }
  /** The phone's own list of lamps. At first it has the lamp from whose page the show was opened. */
  private async readOwnList(opener?: string): Promise<string[]> {
    const stored = await DataStorageUtils.get<string[]>(StorageKeys.RHYTHM_DEVICE)
    if (stored) return stored
    if (!opener) return []
    await DataStorageUtils.save(StorageKeys.RHYTHM_DEVICE, [opener])
    return [opener]
  }

  /** Starts the show: sends the start command to each lamp, then turns on the microphone. */
  async start(): Promise<void> {
    if (this.state !== 'stopped') return
    void EventTrackUtil.submitEventTracking('labFeatures', { eventData: { tag: 'userCenter/lab/rhythm/run#click' } })
    const { lights } = this
    if (lights.length && !lights.some(({ deviceid }) => RequestQueueOperator.getServiceById(deviceid)))
      return toast('RHYTHM_DEVICE_IN_NOT_IN_LAN')
    const run = ++this.run
    runInAction(() => {
      this.playing = lights
      this.state = 'starting'
    })
    this.token = Math.round(Math.random() * maxToken)
    for (const { deviceid } of lights) void due.remember('lightShow', deviceid, { token: this.token })
    this.analyser = this.createAnalyser(lights.length)
    for (const [index, thing] of lights.entries()) {
      await attempt('light show', () => this.invite(run, thing, index + 1), answerTimeout)
      if (run !== this.run) return
    }
    await this.listen(run, lights)
  }
  /** Sends the start command to a lamp, which takes part once it has accepted. */
  private async invite(run: number, thing: Thing, gid: number): Promise<void> {
    const { token } = this
    const isIn = await sendLocally(thing, (player) => [player.getRhythmStartParams(gid, token), player.getRhythmApi()])
    if (run === this.run) return void (isIn && runInAction(() => this.accepted.add(thing.deviceid)))
    // the stop command may have reached the lamp before the start command, so it is sent again
    if (!this.playing.some(({ deviceid }) => deviceid === thing.deviceid)) void sendStop(thing)
  }
  /** Turns on the microphone, and from then on turns its sound into light. */
  private async listen(run: number, lights: readonly Thing[]): Promise<void> {
    // the first windows take much longer than later ones, so they are calculated before the show starts
    for (let window = 0; window < 8; window++) this.analyser?.analysePCMs16(silence)
    this.stopListening = onNativeEvent('onPcmSamples', (samples) => this._parseData(samples, lights))
    try {
      await AudioRecordModule.startPcm()
    } catch (error) {
      LogUtil.warn(tag, 'no microphone ', (error as Error)?.name)
      if (run !== this.run) return
      this.stop()
      return toast('RHYTHM_NO_SOUND')
    }
    if (run === this.run) runInAction(() => (this.state = 'running'))
    else if (this.state === 'stopped') AudioRecordModule.stopPcm()
  }

  /** Ends the show. All lamps get the stop command, except those that another show controls. */
  stop(): void {
    if (this.state === 'stopped') return
    this.run++
    AudioRecordModule.stopPcm() // an earlier start may still be opening it
    this.stopListening?.()
    this.stopListening = undefined
    this.samples = []
    this.analyser = undefined
    for (const thing of this.playing) this.end(thing, this.token)
    this.token = 0
    this.seq = 0
    this.paint() // darkens the lamps on the page; it needs `playing`, so it comes first
    runInAction(() => {
      this.accepted.clear()
      this.state = 'stopped'
      this.playing = []
    })
  }
  /** Stops a lamp. If it can't be reached, the stop command stays due, unless a newer show has the lamp. */
  private end(thing: Thing, token: number): void {
    // sent at once: `due.run` stores the change first, which can take a second
    const stopping = isInOtherShow(thing, token) ? Promise.resolve(true) : sendStop(thing)
    void due.run('lightShow', thing.deviceid, { token }, () => stopping)
  }

  private createAnalyser(count: number): SoundAnalyser {
    const analyser = new SoundAnalyser()
    analyser.setSensibility(this.setting.sensitivity)
    analyser.setBrightnessPercent(this.setting.maxBrightness)
    analyser.setGroupSize(count)
    this.applyScene(analyser)
    return analyser
  }
  /** Gives the analyser the colours of the chosen scene. */
  private applyScene(analyser: SoundAnalyser): void {
    const { currentScene, customization } = this.setting.scene
    if (currentScene !== DEFAULT_COLOR_CUSTOM) return analyser.setDefaultColor(currentScene)
    analyser.setMode(customization.model)
    analyser.setCustomColor(customization.colorGroups[customization.currentColorGroup]?.rgb ?? [])
  }

  /** Turns sound into light. Sends at most one frame for each chunk of sound, so that the lamps don't lag behind. */
  private _parseData(chunk: readonly number[], lights: readonly Thing[]): void {
    this.samples.push(...chunk)
    if (this.samples.length < windowSize || !this.analyser) return
    if (this.state === 'starting') runInAction(() => (this.state = 'running')) // samples may arrive before the start is confirmed
    const { groups } = this.analyser.analysePCMs16(this.samples.slice(0, windowSize))
    this.samples = []
    const rd = lights.map(({ deviceid }, index) => {
      const { color, brightness } = groups[index]!
      return { rid: index + 1, cd: toCd(color.Yxy, brightness), isSuccessStart: this.accepted.has(deviceid) }
    })
    this.paint(groups)
    this._sendUdpData({ token: this.token, seq: ++this.seq, rd }, lights)
  }
  /** Sends a frame to all lamps, except those whose last frame is still being sent. */
  private _sendUdpData(packet: RhythmPacket, lights: readonly Thing[]): void {
    const frame = _createSendData(packet)
    for (const { deviceid } of lights) {
      const address = getAddress(deviceid)
      if (!address || this.sending.has(address)) continue
      this.sending.add(address)
      const done = () => void this.sending.delete(address)
      sendDatagram(address, rhythmSettings.port, frame).then(done, done) // the next frame follows at once
    }
  }

  /** Lets a lamp blink, to show which one it is. */
  async identify(thing: Thing): Promise<void> {
    if (!thing.mdns) return toast('RHYTHM_DEVICE_IN_NOT_IN_LAN')
    const blink = () =>
      sendLocally(thing, (player) => [player.getRhythmIdentifyParams(), player.getRhythmIdentifyApi()])
    const isDone = await attempt('blink', blink, answerTimeout)
    if (!isDone) toast('COMMAND_UNANSWERED', { name: thing.name })
  }

  /** Changes a setting of the running show; `isLast`: also stores it in the cloud. */
  change(part: Partial<Omit<RhythmSetting, 'scene'>>, isLast = true): void {
    const edit = (setting: RhythmSetting) => ({ ...setting, ...part })
    if (isLast) void this.store(edit)
    else this.applySetting(edit(this.setting))
  }
  /** Changes the scene. `edit` is also applied to the cloud's newest scene, which another phone may have changed. */
  changeScene(edit: (scene: RhythmScene) => RhythmScene): Promise<boolean> {
    return this.store((setting) => ({ ...setting, scene: edit(setting.scene) }))
  }
  /** Applies a change at once, and stores it in the cloud. */
  private async store(edit: (setting: RhythmSetting) => RhythmSetting): Promise<boolean> {
    const own = ++this.edits
    this.applySetting(edit(this.setting))
    const isDone = await this.settings.change(edit)
    if (own === this.edits) this.applySetting(this.inCloud)
    return isDone
  }
  /** Shows these settings, and applies them to a running show. */
  private applySetting(setting: RhythmSetting): void {
    const isNewScene = !isSame(setting.scene, this.setting.scene)
    runInAction(() => (this.setting = setting))
    this.analyser?.setBrightnessPercent(setting.maxBrightness)
    this.analyser?.setSensibility(setting.sensitivity)
    if (this.analyser && isNewScene) this.applyScene(this.analyser)
  }

  /** Ends the show and chooses other lamps for the next one; `group` is the group that they belong to. */
  choose(deviceids: readonly string[], group: { id: string; name: string } | undefined): void {
    this.stop()
    runInAction(() => Object.assign(this, { deviceids, group }))
  }
  /** Resets everything that belongs to the user. */
  forget(): void {
    this.stop()
    this.edits++
    this.inCloud = firstSetting
    runInAction(() => Object.assign(this, { deviceids: [], group: undefined, setting: firstSetting, isLoaded: false }))
  }
}

export const rhythmShow = new RhythmShow()

/** Called at sign-out, because the next user has other lamps. */
export async function forgetShow(): Promise<void> {
  rhythmShow.forget()
  await DataStorageUtils.delete(StorageKeys.RHYTHM_DEVICE)
}
