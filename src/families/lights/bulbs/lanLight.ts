import { runInAction } from 'mobx'
import type { ReceivesAdvertising } from '../../../connectivity/device'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { UpdateSource } from '../../../things/protocol/PROTOCOL'
import { isAdvertising } from '../../../things/kits/advertising/isAdvertising'
import { onOffTimers } from '../../../things/kits/timers'
import type { Params } from '../../../things/templates/template'
import { later } from '../../../things/templates/later'
import { toggleFrame, whiteFrame } from '../shared/lightFrames'
import { LastSentLight } from '../shared/LastSentLight'
import { LIGHT_PROTOCOL } from '../shared/LIGHT_PROTOCOL'
import { mergeLight } from '../shared/lightValues'
import { bareLightType } from '../shared/lightType'
import type { Tab, Tabs } from '../shared/settings'

/** A white: `br` is its brightness in percent, `ct` goes from warm (0) to cold (100). */
export interface WhiteRecord {
  br: number
  ct: number
}

/**
 * A lamp that is also reached on the local network or by advertisements. It has a record for each kind of light, and takes
 * brightness and warmth together.
 */
export class LAN_TWO_COLOR_LIGHT_PROTOCOL extends LIGHT_PROTOCOL implements ReceivesAdvertising {
  private readonly lastSent = new LastSentLight(this.thing.deviceid, (light) => {
    if (this.advertising) runInAction(() => Object.assign(this.params, light))
  })
  /** A sent advertisement counts as the lamp's state, because the lamp may not report it. */
  readonly readsFrames = true
  override updateParams(params: Params, source?: UpdateSource | false): void {
    super.updateParams(this.lastSent.read(params), source)
    if (this.fromServer) void this.lastSent.readCloudRecord(params)
  }
  /** Remembers the light that an advertisement sets, because the lamp won't report it. Returns the advertisement. */
  protected rememberLight(light: Params, frame: Params): Params {
    return this.lastSent.attach(light, frame)
  }

  /** What the lamp shows: white, or a scene by its name. Its record has this name in the params. */
  get ltype(): string {
    return this.params['ltype'] ?? 'white'
  }
  get white(): WhiteRecord {
    return mergeLight({ br: 100, ct: 50 }, this.params['white'])
  }
  /** Whether the lamp can only be reached by Bluetooth advertisements now. */
  get advertising(): boolean {
    return isAdvertising(this.params['addr'], this.thing)
  }
  getToggleApi(): string {
    return mdnsPath.LAN_CONTROL_SWITCH
  }
  /** The path of light commands on the local network. */
  getDimmableApi(): string {
    return mdnsPath.LAN_CONTROL_DIMMABLE
  }
  override toggle(isOn = this.isOn()): Params {
    return this.advertising ? toggleFrame(this.params['addr']) : super.toggle(isOn)
  }

  /** The lamp's white. While a scene runs that is the scene's; the first change switches back to plain white. */
  protected getWhiteTab(): Tab<number> {
    const { br, ct } = mergeLight(this.white, this.params[this.ltype])
    return {
      brightness: br,
      value: ct,
      toParams: (_, { brightness, value }) => {
        const white = { br: Math.round(brightness), ct: Math.round(value) }
        const light = { ltype: 'white', white }
        return this.advertising ? this.rememberLight(light, whiteFrame(this.params['addr'], white)) : light
      },
    }
  }
  getTabs(): Tabs {
    return { white: this.getWhiteTab() }
  }
}

export default bareLightType({
  uiid: 103,
  name: 'Lamp, warm to cold, on the local network',
  page: 'Uiid103_Light_DetailScreen',
  pageProps: { blueControlTip: true },
  protocol: LAN_TWO_COLOR_LIGHT_PROTOCOL,
  device: { wave: ['mdns', 'wifi'], mdnsSupport: true },
  timers: { ...onOffTimers, startOperation: undefined, endOperation: undefined },
  scenes: later(async () => ({
    ...(await import('../shared/lightSceneTasks')).lightSceneTasks('switch'),
    ...withFlip,
  })),
  features: ['LOCAL_CTL'],
})

/** Scenes can also switch the lamp to its other state. */
const withFlip = { otherOperationProps: { switch: { supportFlip: () => true } } }
