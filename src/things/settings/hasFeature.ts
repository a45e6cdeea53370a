import type { Thing } from '../model/Thing'
import { checkUIIDTemplate } from '../templates/DeviceFunctionCreator'

/** The type has the feature, and the cloud doesn't withhold it from this device. */
export const hasFeature = (thing: Thing, feature: string): boolean =>
  checkUIIDTemplate(thing, feature) && !thing.denyFeatures?.includes(feature)
