import { type MatterReport, MatterReportDispatcher } from '../../../connectivity/matter/MatterReportDispatcher'
import { ThingsStore } from '../../model/ThingsStore'
import type { MatterNode } from './matterNode'

/** Brings each report to its device. One handler for all: devices come and go with the home. */
export function listenToNodes(): () => void {
  function findNode(report: MatterReport): MatterNode | undefined {
    const devices = ThingsStore.getDevices().filter(({ template }) => template.device.matterSupport)
    return devices.map(({ protocol }) => protocol as unknown as MatterNode).find((node) => node.isFor?.(report))
  }
  return MatterReportDispatcher.getInstance().addHandler({
    filter: (report) => Boolean(findNode(report)),
    handler: (report) => findNode(report)?.handleMatterMsg(report),
  })
}
