/*
 * Connects the dispatcher of Matter reports with the devices in the store. The device is looked up
 * anew for each report, so devices that are added later need no registration.
 */
import { type MatterReport, MatterReportDispatcher } from '../../../connectivity/matter/MatterReportDispatcher'
import { ThingsStore } from '../../model/ThingsStore'
import type { MatterNode } from './matterNode'

/** Passes each Matter report to its device. Returns a function that ends this. */
export function listenToNodes(): () => void {
  function findNode(report: MatterReport): MatterNode | undefined {
    const devices = ThingsStore.getDevices().filter(({ template }) => template.device.matterSupport)
    // Protocols without `isFor` are passed over; the first match gets the report.
    return devices.map(({ protocol }) => protocol as unknown as MatterNode).find((node) => node.isFor?.(report))
  }
  return MatterReportDispatcher.getInstance().addHandler({
    filter: (report) => Boolean(findNode(report)),
    handler: (report) => findNode(report)?.handleMatterMsg(report),
  })
}
