import { observableRef, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { nameFailure } from '../core/errors/nameFailure'
import { LogUtil } from '../core/log/LogUtil'

/**
 * A part of the program that the first page doesn't need. The first call loads it; until then the calls return
 * undefined. An observer component is rendered again when it is loaded.
 */
export type Later<T> = () => T | undefined

const loading = new Set<Promise<void>>()

class Part<T> {
  @observableRef accessor value: T | undefined
  private isAsked = false

  constructor(private readonly load: () => Promise<T>) {}

  /** Loads the value once. After a failure the next call tries again. */
  ask(): void {
    if (this.isAsked) return
    this.isAsked = true
    const done = this.load().then(
      (value) => runInAction(() => (this.value = value)),
      (error: unknown) => {
        LogUtil.warn('later: ', nameFailure(error))
        this.isAsked = false
      },
    )
    const end = done.then(() => void loading.delete(end))
    loading.add(end)
  }
}

/** Loads a part of the program when it is first needed: see `Later`. */
export function later<T>(load: () => Promise<T>): Later<T> {
  const part = new Part(load)
  return () => {
    part.ask()
    return part.value
  }
}

/** Loads a component when it is first rendered. Until then nothing is shown. */
export function laterView<P extends object>(load: () => Promise<ComponentType<P>>): ComponentType<P> {
  const getView = later(load)
  return observer(function LaterView(props: P) {
    const View = getView()
    return View ? <View {...props} /> : null
  })
}

/** Resolves when all parts that have been asked for are loaded: for code outside of components. */
export async function waitForParts(): Promise<void> {
  while (loading.size) await Promise.all(loading)
}
