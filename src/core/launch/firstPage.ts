import { reaction, when } from 'mobx'
import { nameFailure } from '../errors/nameFailure'
import { LogUtil } from '../log/LogUtil'
import { getReturnCount } from '../session/returnCount'

/** Filled by `src/start`: resolves when the first page is complete. */
export const firstPage = { shown: async (): Promise<void> => undefined }

/** Loads code after the first page is shown. After a failure it tries again when `getReturnCount` changes. */
export async function loadBehind<T>(load: () => Promise<T>): Promise<T> {
  await firstPage.shown()
  try {
    return await load()
  } catch (error) {
    LogUtil.warn(`loadBehind: ${nameFailure(error)}`)
    await new Promise<void>((done) => {
      const stop = reaction(getReturnCount, (isBack) => {
        if (!isBack) return
        stop()
        done()
      })
    })
    return loadBehind(load)
  }
}

/**
 * Starts a background part of the app after the first page, as soon as `isNeeded` (observed) is true: most homes never
 * need most of them. Returns a function that stops it.
 */
export function startBehind(load: () => Promise<() => () => void>, isNeeded = (): boolean => true): () => void {
  let isOver = false
  let stop: (() => void) | undefined
  const loadAndStart = async () => {
    const start = await loadBehind(load)
    if (!isOver) stop = start()
  }
  void firstPage.shown().then(() => {
    if (!isOver) stop = when(isNeeded, () => void loadAndStart())
  })
  return () => {
    isOver = true
    stop?.()
  }
}
