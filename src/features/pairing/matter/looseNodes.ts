import { MatterControllerCertManager } from '../../../connectivity/matter/MatterControllerCertManager'
import { MatterSdkBridge } from '../../../connectivity/matter/MatterSdkBridge'
import { due } from '../../../core/due/due'
import type { NodeId } from '../../../native/matter'
import type { ServerItem } from '../../../things/templates/template'
import { isNowhere } from '../run/registration'

declare module '../../../core/due/due' {
  interface DueKinds {
    matterNode: null
  }
}

/** By then it has been reset, or nobody misses it. */
const longest = 24 * 60 * 60 * 1000

/** Of the node itself, not of what stands behind it. */
export const isNode =
  (nodeid: NodeId) =>
  ({ params: state }: ServerItem['itemData']): boolean =>
    state?.['matterNodeId'] === nodeid && !state['parentid']

/**
 * A Matter device joins the app's fabric before it gets into the home. If nothing comes of that it has to leave the fabric
 * again: no search finds it there, and its user would have to reset it. `work` answers whether that is settled.
 */
export const whileLoose = (nodeid: NodeId, work: () => Promise<boolean>) => due.during('matterNode', nodeid, null, work)

export const free = async (nodeid: NodeId): Promise<void> => void (await MatterSdkBridge.unPairDevice(nodeid))
/** Fails when nobody knows whether it is in the home: the list of what is due comes back to it. */
export async function freeIfLoose(nodeid: NodeId): Promise<void> {
  if (await isNowhere(isNode(nodeid))) await free(nodeid)
}

/** Frees those that an earlier run of the app, or a lost network, has left; answers how to stop. */
export const freeLooseNodes = (): (() => void) =>
  due.follow('matterNode', {
    longest,
    async finish({ id }) {
      if (!(await MatterControllerCertManager.getInstance().prepare())) return false
      await freeIfLoose(id)
      return true
    },
  })
