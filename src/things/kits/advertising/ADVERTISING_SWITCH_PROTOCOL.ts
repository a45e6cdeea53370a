import { observableRef } from 'mobx'
import { CommonUtils } from '../../../core/util/CommonUtils'
import type { KeepsLightScenes, LearnsRemotes } from '../../protocol/abilities'
import { reportedWhole } from '../../protocol/PROTOCOL'
import type { Params } from '../../templates/template'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { readStoredLights, putStoredLight, type StoredLight } from '../lightScenes/slots'
import { createKeyPress } from './createAdvertisement'
import { isAdvertising } from './isAdvertising'
import { countRemotes, type LearnedRemotes, readRemotes, emitLearnedRemote, toDeleteRemote, toStudy } from './remotes'

const toggleType = 2
const addressLength = 4
const channels = [0, 1, 2, 3]

/**
 * Switches that also receive Bluetooth advertisements: without a connection they can still be toggled, but don't report
 * their state. They learn small remotes and may start scenes of the lights behind them.
 */
export abstract class ADVERTISING_SWITCH_PROTOCOL
  extends MULTIPLE_CHANNEL_PROTOCOL
  implements KeepsLightScenes, LearnsRemotes
{
  /** The device's address in advertisements. */
  @observableRef accessor addr: number[] = []
  /** The remotes that the device has learned, by channel. */
  @observableRef accessor remoteCtrlList: LearnedRemotes[] = []
  @reportedWhole accessor lightScenes_0: readonly unknown[] = []
  @reportedWhole accessor lightScenes_1: readonly unknown[] = []
  @reportedWhole accessor lightScenes_2: readonly unknown[] = []
  @reportedWhole accessor lightScenes_3: readonly unknown[] = []

  /** Whether the device can only be reached by Bluetooth advertisements now. */
  override get advertising(): boolean {
    return isAdvertising(this.addr, this.thing)
  }

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'addr') this.addr = value ? CommonUtils.getAddr(value, addressLength) : []
    else if (key === 'remoteCtrlList') this.updateRemotes(readRemotes(value))
    else super.updateParam(key, value, params)
  }
  private updateRemotes(received: LearnedRemotes[]): void {
    const held = this.remoteCtrlList
    this.remoteCtrlList = received
    if (!this.fromServer) emitLearnedRemote(held, received)
  }

  /** The advertisement for a command to a channel; type 2 toggles it. */
  getSwitchParams(type: number, channel: number, extra = 0): Params {
    return createKeyPress(this.addr, type, channel, extra)
  }
  createSwitchAdvData(channel: number): Params {
    return this.getSwitchParams(toggleType, channel)
  }
  override toggleIndex(index: number, isOn?: boolean): Params {
    return this.advertising ? this.createSwitchAdvData(index) : super.toggleIndex(index, isOn)
  }
  override toggle(isOn: boolean): Params {
    return this.advertising ? this.createSwitchAdvData(0) : super.toggle(isOn)
  }

  /** The command that sets the state after a power cut. It always names four channels, however many the device has. */
  getStartConfigCommand(startup = 'off', _outlet = 0, enableDelay = 0, width = 0, withDelay = false): Params {
    const configure = channels.map((outlet) => ({
      outlet,
      startup: outlet === 0 ? startup : 'off',
      ...(withDelay && { enableDelay, width: outlet === 0 ? width : 0 }),
    }))
    return { configure }
  }

  getChannelSourceData(channel: number): readonly unknown[] {
    return this[`lightScenes_${channel as 0}`] ?? []
  }
  /** The light scenes that are stored for a channel, without unreadable ones. */
  getCompatibleLightScenes(channel: number): StoredLight[] {
    return readStoredLights(this.getChannelSourceData(channel))
  }
  /** The params that store a light scene for a channel. One that was stored before moves to the end of the list. */
  getLightScenes(index: number, sceneData: Params, channel: number): Params {
    return { [`lightScenes_${channel}`]: putStoredLight(this.getChannelSourceData(channel), index, sceneData) }
  }

  get remotesLength(): number {
    return countRemotes(this.remoteCtrlList)
  }
  /** The params that make the device learn the next small remote that is pressed near it. */
  study(outlet?: number): Params {
    return toStudy(outlet)
  }
  deleteRemote(address: string, outlet?: number): Params {
    return toDeleteRemote(address, outlet)
  }
}
