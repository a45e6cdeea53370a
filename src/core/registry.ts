import type { ComponentType } from 'react'
import type { Load, Module, Slots } from './module'

const screens = new Map<string, Load<ComponentType<any>>>()
/** The entries of each slot. A slot is a place, such as a menu, to which modules add entries. */
const slots = new Map<string, unknown[]>()

/** Adds the screens and slot entries of these modules. The start of the app passes all modules, a test the few it needs. */
export function registerModules(modules: readonly Module[]): void {
  for (const { name, screens: own, adds } of modules) {
    for (const [route, load] of Object.entries(own ?? {})) {
      if (screens.has(route) && screens.get(route) !== load)
        throw new Error(`${name}: the route ${route} exists already`)
      screens.set(route, load as Load<ComponentType<any>>)
    }
    for (const [slot, entries] of Object.entries(adds ?? {})) {
      const all = slots.get(slot) ?? []
      slots.set(slot, [...all, ...(entries as unknown[]).filter((entry) => !all.includes(entry))])
    }
  }
}

/** Whether a screen exists. Menus leave out entries whose screen doesn't. */
export const hasRoute = (name: string): boolean => screens.has(name)
/** All screens, by route name. */
export const getRoutes = (): ReadonlyMap<string, Load<ComponentType<any>>> => screens
/** The entries that modules have added to a slot, in the order of the modules. */
export const getSlot = <S extends keyof Slots>(name: S): readonly Slots[S][] => (slots.get(name) ?? []) as Slots[S][]
