import { attempt } from '../core/launch/attempt'
import { freshness } from '../things/model/freshness'
import { ThingsStore } from '../things/model/ThingsStore'

/** Begins as soon as it is known who the user is and where their cloud is; the home tab opens meanwhile. */
export async function beginHome(): Promise<void> {
  void freshness.ensure()
  await attempt('things', () => ThingsStore.init(true)) // the list of last time, until the cloud's is there
}
