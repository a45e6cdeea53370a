import type { ComponentType } from 'react'

/**
 * Each folder adds its own route params, text keys, slots and stores to these four by declaration merging, so that they are
 * typed without a shared file.
 */
export interface Routes {} // route name → params
export interface Texts {} // text key → string
export interface Slots {} // slot name → one entry of it
export interface Stores {} // name in `DataStore` → store

/** Loads a file when it is first needed, and gives its default export. */
export type Load<T> = () => Promise<{ default: T }>
/** Loads one screen of a file that exports several: `page(() => import('./pages'), 'WhiteLightPage')`. */
export const page =
  <File, Name extends keyof File>(load: () => Promise<File>, name: Name): Load<File[Name]> =>
  async () => ({ default: (await load())[name] })

/** Route params may hold callbacks: the navigation state is never written to disk. */
export interface ScreenProps<R = never> {
  navigation: ScreenNavigation
  route: { key: string; name: string; params: R extends keyof Routes ? Routes[R] : any }
}

/** The part of the navigator's object that screens use. */
export interface ScreenNavigation {
  navigate(name: string, params?: object): void
  push(name: string, params?: object): void
  replace(name: string, params?: object): void
  goBack(): void
  pop(count?: number): void
  popToTop(): void
  setParams(params: object): void
  setOptions(options: object): void
  isFocused(): boolean
  canGoBack(): boolean
  addListener(event: 'focus' | 'blur' | 'beforeRemove' | 'tabPress', handler: (event: any) => void): () => void
}

/** A key's English, Simplified Chinese and Arabic text. */
export type TextTable = Record<string, readonly [en: string, zh: string, ar: string]>
/** A text for each key of a feature's text table, for adding the keys to `Texts`. */
export type TextsOf<T> = { [K in keyof T]: string }

/** What one feature or device family adds to the app. */
export interface Module {
  name: string
  /** By route name; each is loaded when first opened. */
  screens?: { [R in keyof Routes]?: Load<ComponentType<any>> }
  /** The module's entries in slots, which are lists that other modules show or run. */
  adds?: { [S in keyof Slots]?: readonly Slots[S][] }
  /** Begins subscriptions, timers and native calls; returns a function that ends them. */
  start?(): () => void
}
