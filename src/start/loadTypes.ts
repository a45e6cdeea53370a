import { nameFailure } from '../core/errors/nameFailure'
import { LogUtil } from '../core/log/LogUtil'
import type { SignOutStep } from '../core/slots'
import { DataStorageUtils } from '../core/storage/DataStorageUtils'
import { LocalThingStore } from '../things/local/LocalThingStore'
import { reloadHome } from '../things/model/homepage'
import { DeviceTemplateRegistry } from '../things/templates/DeviceTemplateRegistry'
import type { ServerItem } from '../things/templates/template'
import { families } from './modules'
import { plugins } from './plugins'

const rememberedKey = 'FAMILIES_IN_HOME'

/** Runs the work once for all callers. After a failure the next call tries again. */
function once(work: () => Promise<void>): () => Promise<void> {
  let done: Promise<void> | undefined
  return () =>
    (done ??= work().catch((error: unknown) => {
      done = undefined
      throw error
    }))
}

const allFamilies = [...families, plugins]
const isKnown = (uiid: number): boolean => DeviceTemplateRegistry.findOwner(uiid) !== undefined

/** Stored for the next start: names of the families that the home has devices of, and uiids that no family knows. */
let remembered: readonly (string | number)[] = []

/** `loaded` resolves when the app's texts are loaded. Devices need them for their default names. */
export const texts = { loaded: Promise.resolve() as Promise<unknown> }

/** Loads every type of device. No home has them all, so this happens only when a type is missing. */
export const loadTypes = once(async () => {
  await DeviceTemplateRegistry.load(allFamilies)
  // a new version of the app may support a type that no family knew before
  if (remembered.some((one) => typeof one === 'number' && isKnown(one))) reloadHome()
})

/** Loads the devices that are stored on this phone alone. */
export async function loadLocalThings(): Promise<void> {
  await texts.loaded
  await LocalThingStore.init()
}

/** Loads the families that the home had at the last start. */
const loadRemembered = once(async () => {
  remembered = (await DataStorageUtils.get<typeof remembered>(rememberedKey)) ?? []
  await DeviceTemplateRegistry.load(allFamilies.filter(({ name }) => remembered.includes(name)))
})

/** Stores the families for the next start, if they have changed. */
function storeRemembered(next: typeof remembered): void {
  if (next.every((one) => remembered.includes(one)) && next.length === remembered.length) return
  remembered = next
  void DataStorageUtils.save(rememberedKey, next)
}

/** The types of these things, as uiids. */
const listTypes = (items: readonly ServerItem[]): number[] => [
  ...new Set(items.flatMap(({ itemData: { extra } }) => (extra ? Number(extra.uiid) : []))), // groups have none
]

/**
 * Loads the families of these things. The first cards wait only for the families of the last start. If none of them knows a
 * type, all families are loaded; a plug-in may serve it, too.
 */
export async function loadTypesOf(items: readonly ServerItem[]): Promise<void> {
  const hasRemembered = await loadRemembered().then(
    () => true,
    (error: unknown) => void LogUtil.warn('loadTypes ', nameFailure(error)),
  )
  if (!items.length) return
  await texts.loaded
  /** Whether the type's family is loaded, or no family knew the type at the last start. */
  const isSettled = (uiid: number) => isKnown(uiid) || (hasRemembered && remembered.includes(uiid))
  if (!listTypes(items).every(isSettled)) await loadTypes()
}

/** Loads the families of all things in the home, and stores their names for the next start. */
export async function loadHomeTypes(items: readonly ServerItem[]): Promise<void> {
  await loadTypesOf(items)
  if (!items.length) return
  const uiids = listTypes(items)
  const owners = uiids.map((uiid) => DeviceTemplateRegistry.findOwner(uiid) ?? plugins.name)
  storeRemembered([...new Set(owners), ...uiids.filter((uiid) => !isKnown(uiid))])
}

const forgetRemembered = (): Promise<void> => {
  remembered = []
  return DataStorageUtils.delete(rememberedKey)
}
export const typesSignOut: SignOutStep = { name: 'types', logout: forgetRemembered, clear: forgetRemembered }
