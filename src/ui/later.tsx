import { observableRef, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { nameFailure } from '../core/errors/nameFailure'
import { LogUtil } from '../core/log/LogUtil'

/** A part that the first page doesn't need. Nothing until it is there; asking loads it, and the component that asked is drawn again. */
export type Later<T> = () => T | undefined

const loading = new Set<Promise<void>>()

class Part<T> {
  @observableRef accessor value: T | undefined
  private isAsked = false

  constructor(private readonly load: () => Promise<T>) {}

  /** After a failure the next one to ask tries again. */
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

export function later<T>(load: () => Promise<T>): Later<T> {
  const part = new Part(load)
  return () => {
    part.ask()
    return part.value
  }
}

/** The same for a component: nothing is drawn until it is there. */
export function laterView<P extends object>(load: () => Promise<ComponentType<P>>): ComponentType<P> {
  const getView = later(load)
  return observer(function LaterView(props: P) {
    const View = getView()
    return View ? <View {...props} /> : null
  })
}

/** Completes when all that has been asked for is there: for code outside of components. */
export async function allThere(): Promise<void> {
  while (loading.size) await Promise.all(loading)
}
