import { LocalThingStore } from '../things/local/LocalThingStore'
import { DeviceTemplateRegistry } from '../things/templates/DeviceTemplateRegistry'
import { families } from './modules'

let types: Promise<void> | undefined

/** Every type of device, and then the devices that only this phone knows. */
export function loadTypes(): Promise<void> {
  types ??= DeviceTemplateRegistry.load(families).then(() => LocalThingStore.init())
  return types.catch((error: unknown) => {
    types = undefined // the next one to ask tries again
    throw error
  })
}
