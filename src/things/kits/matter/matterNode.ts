import { action } from 'mobx'
import type { UsesMatter } from '../../../connectivity/device'
import type { MatterReport } from '../../../connectivity/matter/MatterReportDispatcher'
import { MatterClusterIds } from '../../../connectivity/matter/matterIds'
import { isRecord, toList } from '../../../core/util/outside'
import type { PROTOCOL, UpdateSource } from '../../protocol/PROTOCOL'
import type { Params } from '../../templates/template'

/** A part of a Matter device that can be addressed, such as one socket. */
export interface Endpoint {
  endpointValue: number | string
}
/** Compares ids or endpoints, which may be numbers or texts. */
export const isSameId = (a: unknown, b: unknown): boolean => a !== undefined && String(a) === String(b)
const { BASIC_INFO_CLUSTER_ID, REACHABLE_ATTRIBUTE_ID } = MatterClusterIds

/** Loads the functions that control Matter devices. Only when they are needed, as no card uses them. */
export const loadControl = () => import('../../../connectivity/matter/MatterControlManager')

/** Adds what all Matter devices share: `class MY_PROTOCOL extends matterNode(PROTOCOL)`. */
export function matterNode<Base extends new (...options: any[]) => PROTOCOL>(Protocol: Base) {
  return class MatterNode extends Protocol implements UsesMatter {
    /** The clusters whose reports the device reads, besides the one that says whether it is reachable. */
    get clusters(): readonly string[] {
      return []
    }
    /** Params that the device reports over Matter, not only through the cloud. */
    get ownKeys(): readonly string[] {
      return []
    }
    /** Turns a report into the device's params. */
    readReport(_report: MatterReport): Params | undefined {
      return undefined
    }

    get matterNodeId(): string {
      return this.params['matterNodeId'] ?? ''
    }
    get parentid(): string | undefined {
      return this.params['parentid']
    }
    /** The device's endpoints. Behind a bridge, it is one of the bridge's; if none are stored, they count from 1. */
    get endpointList(): Endpoint[] {
      const { endpointList, subDeviceEndpointValue } = this.params
      if (endpointList) return toList<Endpoint>(endpointList).filter(isRecord)
      if (subDeviceEndpointValue !== undefined) return [{ endpointValue: subDeviceEndpointValue }]
      return Array.from({ length: this.endpointCount }, (_, index) => ({ endpointValue: index + 1 }))
    }
    get endpointCount(): number {
      return 1
    }

    /**
     * While the phone reaches the node directly, only the node's own reports count for `ownKeys`: the cloud's come later and
     * may be old.
     */
    @action override updateParams(params: Params, source?: UpdateSource | false): void {
      const isLate = source === 'updateFromDevice' && this.thing.matter
      const news = isLate
        ? Object.fromEntries(Object.entries(params).filter(([key]) => !this.ownKeys.includes(key)))
        : params
      super.updateParams(news, source)
      if (params['config']) this.params['config'] = params['config'] // the codes for another controller
    }

    /** Whether a report comes from this device. */
    isFor({ nodeId, endpointValue, clusterType }: MatterReport): boolean {
      const endpoints = [...this.endpointList.map((one) => one.endpointValue), this.params['subDeviceEndpointValue']]
      return (
        isSameId(this.matterNodeId, nodeId) &&
        endpoints.some((endpoint) => isSameId(endpoint, endpointValue)) &&
        ['BasicInfoCluster', ...this.clusters].includes(clusterType)
      )
    }
    handleMatterMsg(report: MatterReport): object {
      const { clusterId, attributeId } = report.matterParams
      if (clusterId === BASIC_INFO_CLUSTER_ID && attributeId === REACHABLE_ATTRIBUTE_ID)
        this.thing.matter = Boolean(report.value)
      const params = this.readReport(report)
      if (params) this.thing.updateParams(params, 'matter')
      return {}
    }

    /** Splits a command into parts that are sent one after the other. */
    splitMatterParams(params: Params): Params[] {
      return [params]
    }
    /** Turns a command into calls to the Matter controller. Subclasses first handle their own commands. */
    parseMatterParams({ pairingMode }: Params): object | undefined {
      if (pairingMode === undefined) return undefined
      return { customMatterHandler: () => this.openMatterToPairingMode(pairingMode) }
    }
    /** Opens or closes the device for another Matter controller, which can then add it as well. */
    async openMatterToPairingMode(on: boolean): Promise<Params> {
      const { cancelMatterCommisioning, openMatterCommisioning } = await loadControl()
      const node = { nodeId: this.matterNodeId }
      if (on) return openMatterCommisioning(node)
      await cancelMatterCommisioning(node)
      return { pairingMode: false }
    }
  }
}
export type MatterNode = InstanceType<ReturnType<typeof matterNode<typeof PROTOCOL>>>
