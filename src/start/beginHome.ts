import { attempt } from '../core/launch/attempt'
import { readThingOrder } from '../features/homes/homeTab/homeThings'
import { freshness } from '../things/model/freshness'
import { ThingsStore } from '../things/model/ThingsStore'
import { getScreen } from './navigation/screens'
import { getTabs } from './navigation/tabs'

/** Loads the devices of the home while the home tab opens. Needs the signed-in user and the address of the cloud. */
export async function beginHome(): Promise<void> {
  getScreen(getTabs()[0]!.root) // load its code now, so that it is rendered together with the app
  void freshness.ensure()
  await attempt('order', readThingOrder)
  await attempt('things', () => ThingsStore.init(true)) // the list of the last start, until the cloud's has arrived
}
