import { attempt } from '../core/launch/attempt'
import { freshness } from '../things/model/freshness'
import { ThingsStore } from '../things/model/ThingsStore'
import { loadTypes } from './loadTypes'

/** Begins as soon as it is known who the user is and where their cloud is; the home tab opens meanwhile. */
export async function beginHome(): Promise<void> {
  void freshness.ensure() // asks the cloud before the types are there
  await attempt('types', loadTypes)
  await attempt('things', () => ThingsStore.init(true)) // the list of last time, until the cloud's is there
}
