import { BLEManager } from '../connectivity/bluetooth/BLEManager'
import { bleRoad } from '../connectivity/bluetooth/bleRoad'
import { matterRoad } from '../connectivity/matter/matterRoad'
import { stopMatter } from '../connectivity/matter/matterSession'
import { addRoad } from '../connectivity/operator/road'

export { startMatter } from '../connectivity/matter/matterSession'

export function connectNearRoads(): void {
  for (const road of [bleRoad, matterRoad]) addRoad(road)
}
export const leaveNearRoads = (): Promise<unknown> => Promise.all([stopMatter(), BLEManager.getInstance().end()])
