import type { Thing } from '../model/Thing'
import { DeviceTemplateRegistry } from './DeviceTemplateRegistry'
import { featureByFunction, FUNCTION_TYPE } from './features'
import type { Params } from './template'

export { FUNCTION_TYPE } from './features'

/** Which devices have a feature, by their model and firmware. */
interface LocalRule {
  /** Product models that never have the feature. */
  excludeProduct?: string[]
  /** The only product models that have it. */
  includeProduct?: string[]
  /** Lowest firmware version by firmware name; compared as texts. */
  includeModel?: Record<string, string>
}
/** Rules for features that depend on what is built into a device, not on its type alone. There are none now. */
export const LOCAL_FUNCTION_CONFIG: Record<string, LocalRule> = {}

function passesLocalRule({ productModel, firewareName, fwVersion }: Thing, feature: string): boolean {
  const { excludeProduct, includeProduct, includeModel } = LOCAL_FUNCTION_CONFIG[feature] ?? {}
  if (excludeProduct?.includes(productModel)) return false
  if (includeProduct && !includeProduct.includes(productModel)) return false
  return !includeModel || (includeModel[firewareName] !== undefined && includeModel[firewareName] <= fwVersion)
}

/** Whether the device's type has the feature. Unknown types and those of plug-ins have none. */
export function checkUIIDTemplate(thing: Thing | undefined, feature: string): boolean {
  const template = thing && DeviceTemplateRegistry.findDeviceTemplateByUiid(thing.uiid)
  return Boolean(template && template.functionTemplate?.[feature])
}
/** Whether the device's type has the feature, and the cloud doesn't withhold it from this device. */
export const hasFeature = (thing: Thing, feature: string): boolean =>
  checkUIIDTemplate(thing, feature) && !thing.denyFeatures?.includes(feature)
/** Whether the device has the feature by its type, the cloud and `LOCAL_FUNCTION_CONFIG`. */
const isAllowed = (thing: Thing, feature: string): boolean =>
  hasFeature(thing, feature) && passesLocalRule(thing, feature)

type Test = (thing: Thing) => boolean
/** A function for each feature, such as `isSupportTurboMode(thing)`. */
const byFeature = Object.fromEntries(
  Object.entries(featureByFunction).map(([test, feature]) => [test, (thing: Thing) => isAllowed(thing, feature)]),
) as { [T in keyof typeof featureByFunction]: Test }

const defaultLimits = { total: 20, enable: 8 }
const unlimited = 256

/** Reads the cloud's limits, such as "8/20": 8 enabled timers of 20. */
function readTimerCount(text: unknown): typeof defaultLimits | undefined {
  if (typeof text !== 'string') return undefined
  const [enable, total] = text.split('/').map(Number)
  return total !== undefined && enable! >= 0 && enable! <= total ? { total, enable: enable! } : undefined
}

/** Whether the device can't switch off by itself after a time (inching) in its present mode. */
function hidesPulse({ protocol }: Thing): boolean {
  try {
    return Boolean(protocol.checkIsHideenPulseSetting?.())
  } catch {
    return false
  }
}

/** Whether a device has a feature. Screens ask here instead of checking its type. */
export const DeviceFunctionCreator = {
  ...byFeature,
  /** Whether the device's own keys are locked. */
  checkLock: (thing: Thing): boolean => thing?.protocol?.lockObject?.lock === 1,
  /** Whether some of the device's channels may not be on together. */
  isMutexLOCKON: (thing: Thing): boolean => Boolean(thing?.protocol?.lockObject?.hasEnableLock),
  isShared: (thing: Thing): boolean => Boolean(thing?.sharedBy),

  /** Whether the user may set that the device switches off by itself (inching). */
  isSupportPulse(thing: Thing): boolean {
    if (!isAllowed(thing, FUNCTION_TYPE.PULSE)) return false
    const isFree = !DeviceFunctionCreator.checkLock(thing) && !DeviceFunctionCreator.isShared(thing)
    return (isFree || Boolean(thing.protocol.pulseIndepent)) && !hidesPulse(thing)
  },
  /** Whether the keys have a light that can be set: not if the device reports that it has none. No page uses it. */
  isSupportBacklightIndicator(thing: Thing): boolean {
    const field = thing?.template?.settingTemplate?.showBackLightWithFields
    return field && thing.protocol && field in thing.protocol ? Boolean((thing.protocol as Params)[field]) : true
  },
  /** Whether the type's settings have this entry. */
  isSupportBySettingTemplate: (thing: Thing, key: string): boolean =>
    Boolean((thing?.template?.settingTemplate as unknown as Record<string, unknown> | undefined)?.[key]),
  /** Whether the device is a wall panel that shows scenes. */
  isSupportInitScenePanel: (thing: Thing, _scenes?: unknown): boolean =>
    isAllowed(thing, FUNCTION_TYPE.MIRAVO_SHOWABLEPANNELS),

  /** How many timers a device may have, and how many may be enabled: by the cloud's record of it, or else by its type. */
  getTimerNumberLimit(thing: Thing, isUnlimited = false): { total: number; enable: number } {
    const [total = defaultLimits.total, enable = defaultLimits.enable] =
      thing?.template?.timerTemplate?.timerNumberLimit ?? []
    return readTimerCount(thing?.devConfig?.timerCount) ?? { total, enable: isUnlimited ? unlimited : enable }
  },
}
