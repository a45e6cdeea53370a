import { action } from 'mobx'
import {
  cancelMatterCommisioning,
  controlMatter,
  openMatterCommisioning,
} from '../../../connectivity/matter/MatterControlManager'
import { type MatterReport, MatterReportDispatcher } from '../../../connectivity/matter/MatterReportDispatcher'
import { MatterClusterIds, MatterDeviceType } from '../../../connectivity/matter/matterIds'
import { mergeChannels, MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import type { Channel } from '../../../things/kits/channelSwitch/records'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

interface Endpoint {
  endpointValue: number | string
}
const clusters: readonly string[] = ['BasicInfoCluster', 'ClusterTypeOnOff']
const isSame = (a: unknown, b: unknown): boolean => a !== undefined && String(a) === String(b)

/** Plugs and other on/off devices that speak Matter. Each outlet is an endpoint of the node. */
export class MATTER_PLUGIN_PROTOCOL extends MULTIPLE_CHANNEL_PROTOCOL {
  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.switches = []
  }
  /** A plug that has told only of its endpoints has as many channels. */
  override adopt(params: Params, thing: Thing): void {
    super.adopt(params, thing)
    if (!this.switches.length) this.switches = this.endpointList.map((_, outlet) => ({ outlet, switch: 'off' }))
  }
  judgeIsSingleDevcie(): boolean {
    return this.switches.length === 1
  }

  get matterNodeId(): string {
    return this.params['matterNodeId'] ?? ''
  }
  get matterType(): number | string {
    return this.params['matterType'] ?? MatterDeviceType.pluginMatterType
  }
  get parentid(): string | undefined {
    return this.params['parentid']
  }
  /** Position n is outlet n. Behind a bridge the plug is one endpoint of it; a node that names none counts from 1. */
  get endpointList(): Endpoint[] {
    const { endpointList, subDeviceEndpointValue } = this.params
    if (endpointList) return endpointList
    if (subDeviceEndpointValue !== undefined) return [{ endpointValue: subDeviceEndpointValue }]
    return Array.from({ length: this.switches.length || 1 }, (_, outlet) => ({ endpointValue: outlet + 1 }))
  }
  getOnOffEndpointInfo(): Endpoint[] {
    return this.endpointList
  }

  /**
   * While the node answers by itself, the channels are as it reports them: what the cloud says of them comes late. In all
   * else the cloud is believed.
   */
  @action override updateParams(params: Params, source?: UpdateSource | false): void {
    const { switches: _, ...others } = params
    const isLate = source === 'updateFromDevice' && this.thing.matter
    super.updateParams(isLate ? others : params, source)
  }
  protected override updateParam(key: string, value: any): void {
    if (key === 'switches') this.switches = mergeChannels(this.switches, value)
  }
  getStatus(outlet: number, word: string): Params {
    return { switches: [{ outlet, switch: word }] }
  }

  isFor({ nodeId, endpointValue, clusterType }: MatterReport): boolean {
    const own = [...this.endpointList.map((endpoint) => endpoint.endpointValue), this.params['subDeviceEndpointValue']]
    return (
      isSame(this.matterNodeId, nodeId) &&
      own.some((endpoint) => isSame(endpoint, endpointValue)) &&
      clusters.includes(clusterType)
    )
  }
  handleMatterMsg({ endpointValue, matterParams, value }: MatterReport): object {
    const { clusterId, attributeId } = matterParams
    const { BASIC_INFO_CLUSTER_ID, REACHABLE_ATTRIBUTE_ID, ON_OFF_CLUSTER_ID } = MatterClusterIds
    if (clusterId === BASIC_INFO_CLUSTER_ID && attributeId === REACHABLE_ATTRIBUTE_ID)
      this.thing.matter = Boolean(value)
    const outlet = this.endpointList.findIndex((endpoint) => isSame(endpoint.endpointValue, endpointValue))
    if (clusterId === ON_OFF_CLUSTER_ID && outlet >= 0)
      this.thing.updateParams(this.getStatus(outlet, value ? 'on' : 'off'), 'matter')
    return {}
  }

  /** A node takes one endpoint at a time: a command for several becomes several. */
  parseMatterParams({ switches = [], pairingMode }: Params) {
    const [first, ...others] = switches as Channel[]
    if (others.length) return { customMatterHandler: () => this.switchEach(switches) }
    if (first) return this.toClusterCall(first)
    if (pairingMode !== undefined) return { customMatterHandler: () => this.openMatterToPairingMode(pairingMode) }
    return undefined
  }
  private toClusterCall(channel: Channel) {
    return {
      clusterType: 'ClusterTypeOnOff' as const,
      clusterMethod: channel.switch === 'on' ? 'sendOn' : 'sendOff',
      matterFuncParams: [this.endpointList[channel.outlet]?.endpointValue],
    }
  }
  /** Answers the channels that have followed. */
  private async switchEach(channels: readonly Channel[]): Promise<Params> {
    const done: Channel[] = []
    let failure: unknown
    for (const channel of channels)
      try {
        await controlMatter({ nodeId: this.matterNodeId, ...this.toClusterCall(channel) })
        done.push(channel)
      } catch (error) {
        failure = error
      }
    if (!done.length) throw failure
    return { switches: done }
  }

  /** Lets another controller take the device in as well, or no longer. */
  async openMatterToPairingMode(on: boolean): Promise<Params> {
    const node = { nodeId: this.matterNodeId }
    if (on) return openMatterCommisioning(node)
    await cancelMatterCommisioning(node)
    return { pairingMode: false }
  }
}

/** One handler for all plugs: they come and go with the home. */
export function listenToPlugs(): () => void {
  const findPlug = (report: MatterReport): MATTER_PLUGIN_PROTOCOL | undefined => {
    for (const { protocol } of ThingsStore.getDevices())
      if (protocol instanceof MATTER_PLUGIN_PROTOCOL && protocol.isFor(report)) return protocol
    return undefined
  }
  return MatterReportDispatcher.getInstance().addHandler({
    filter: (report) => Boolean(findPlug(report)),
    handler: (report) => findPlug(report)?.handleMatterMsg(report),
  })
}
