import { nameFailure } from '../core/errors/nameFailure'
import { LogUtil } from '../core/log/LogUtil'
import { rememberForFirstPaint } from '../core/look/ColorSchemeUtil'
import type { SignOutStep } from '../core/slots'
import { DataStorageUtils } from '../core/storage/DataStorageUtils'
import { LocalThingStore } from '../things/local/LocalThingStore'
import { DeviceTemplateRegistry } from '../things/templates/DeviceTemplateRegistry'
import type { ServerItem } from '../things/templates/template'
import { families } from './modules'
import { plugins } from './plugins'

const rememberedKey = 'FAMILIES_IN_HOME'

/** Work that is done once; who asks after a failure tries anew. */
function once(work: () => Promise<void>): () => Promise<void> {
  let done: Promise<void> | undefined
  return () =>
    (done ??= work().catch((error: unknown) => {
      done = undefined
      throw error
    }))
}

/** Every type of device, and then the devices that only this phone knows. */
export const loadTypes = once(async () => {
  await DeviceTemplateRegistry.load([...families, plugins])
  await LocalThingStore.init()
})

let remembered: readonly string[] = []
const loadRemembered = once(async () => {
  remembered = (await DataStorageUtils.get<string[]>(rememberedKey)) ?? []
  await DeviceTemplateRegistry.load(families.filter(({ name }) => remembered.includes(name)))
})

function remember(names: readonly string[]): void {
  if (names.every((name) => remembered.includes(name)) && names.length === remembered.length) return
  remembered = names
  rememberForFirstPaint('families', names.join(' '))
  void DataStorageUtils.save(rememberedKey, names)
}

/**
 * What these things need: first cards wait only for the families that the home had last time. A type that none of those
 * knows may be any family's, or a plug-in's.
 */
export async function loadTypesOf(items: readonly ServerItem[]): Promise<void> {
  await loadRemembered().catch((error: unknown) => LogUtil.warn('loadTypes ', nameFailure(error)))
  if (!items.length) return
  const uiids = new Set(items.flatMap(({ itemData: { extra } }) => (extra ? Number(extra.uiid) : []))) // groups have none
  const findOwners = () => [...new Set([...uiids].map((uiid) => DeviceTemplateRegistry.findOwner(uiid)))]
  if (findOwners().includes(undefined)) await loadTypes()
  remember(findOwners().filter((name) => name !== undefined))
}

const forget = (): Promise<void> => {
  remembered = []
  rememberForFirstPaint('families', '')
  return DataStorageUtils.delete(rememberedKey)
}
export const typesSignOut: SignOutStep = { name: 'types', logout: forget, clear: forget }
