import type { MatterReport } from '../../../connectivity/matter/MatterReportDispatcher'
import { MatterClusterIds, MatterDeviceType } from '../../../connectivity/matter/matterIds'
import { isExpected } from '../../../core/util/isExpected'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import type { Channel } from '../../../things/kits/channelSwitch/records'
import { type Endpoint, isSameId, loadControl, matterNode } from '../../../things/kits/matter/matterNode'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'

const ownKeys = ['switches']
const clusters = ['ClusterTypeOnOff']

/** Plugs and other on/off devices that use Matter. Each outlet is an endpoint of the node. */
export class MATTER_PLUGIN_PROTOCOL extends matterNode(MULTIPLE_CHANNEL_PROTOCOL) {
  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.switches = []
  }
  /** Takes over the state from the cloud's list. If that names no channels, there is one for each endpoint. */
  override adopt(params: Params, thing: Thing): void {
    super.adopt(params, thing)
    if (!this.switches.length) this.switches = this.endpointList.map((_, outlet) => ({ outlet, switch: 'off' }))
  }
  judgeIsSingleDevcie(): boolean {
    return this.switches.length === 1
  }
  override get clusters() {
    return clusters
  }
  override get ownKeys() {
    return ownKeys
  }
  override get endpointCount(): number {
    return this.switches.length || 1
  }
  get matterType(): number | string {
    return this.params['matterType'] ?? MatterDeviceType.pluginMatterType
  }
  getOnOffEndpointInfo(): Endpoint[] {
    return this.endpointList
  }

  protected override updateParam(key: string, value: any): void {
    if (key === 'switches') this.updateChannels(value)
  }
  /** The params of a channel that is "on" or "off". */
  getStatus(outlet: number, word: string): Params {
    return { switches: [{ outlet, switch: word }] }
  }
  override readReport({ endpointValue, matterParams, value }: MatterReport): Params | undefined {
    const outlet = this.endpointList.findIndex((endpoint) => isSameId(endpoint.endpointValue, endpointValue))
    const isOnOff = matterParams.clusterId === MatterClusterIds.ON_OFF_CLUSTER_ID
    return isOnOff && outlet >= 0 ? this.getStatus(outlet, value ? 'on' : 'off') : undefined
  }

  /** Turns params into Matter commands: one for each endpoint, as a node accepts no others. */
  override parseMatterParams(params: Params) {
    const [first, ...others] = (params['switches'] ?? []) as Channel[]
    if (others.length) return { customMatterHandler: () => this.switchEach(params['switches']) }
    return first ? this.toClusterCall(first) : super.parseMatterParams(params)
  }
  /** The command that switches a channel, in the form of Matter. */
  private toClusterCall(channel: Channel) {
    return {
      clusterType: 'ClusterTypeOnOff' as const,
      clusterMethod: channel.switch === 'on' ? 'sendOn' : 'sendOff',
      matterFuncParams: [this.endpointList[channel.outlet]?.endpointValue],
    }
  }
  /** Switches one channel after the other. Returns those that have accepted. */
  private async switchEach(channels: readonly Channel[]): Promise<Params> {
    const { controlMatter } = await loadControl()
    const done: Channel[] = []
    let failure: unknown
    let since = Date.now() // the beginning of the step before
    for (const channel of channels) {
      if (!isExpected(since)) break
      since = Date.now()
      try {
        await controlMatter({ nodeId: this.matterNodeId, ...this.toClusterCall(channel) })
        done.push(channel)
      } catch (error) {
        failure = error
      }
    }
    if (!done.length) throw failure
    return { switches: done }
  }
}
