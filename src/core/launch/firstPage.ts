import { when } from 'mobx'
import { nameFailure } from '../errors/nameFailure'
import { LogUtil } from '../log/LogUtil'

/** The composition root knows when the first page is complete. */
export const firstPage = { shown: async (): Promise<void> => undefined }

/** Most people come for a press or two, and have done them by then. */
const aWhile = 10_000
/** For what is new only now and then, or wanted one day: it keeps nobody's phone busy while the home is looked at. */
export async function afterAWhile(): Promise<void> {
  await firstPage.shown()
  await new Promise((done) => setTimeout(done, aWhile))
}

const firstPause = 1000
const longestPause = 30_000

/** What nobody has asked for comes a few at a time: the next press needs the line, too. */
const atOnce = 2
/** One that hangs holds up nobody. */
const longestTurn = 3000
let running = 0
const waiting: (() => void)[] = []

async function inTurn<T>(load: () => Promise<T>): Promise<T> {
  if (running < atOnce) running++
  else await new Promise<void>((begin) => waiting.push(begin))
  let isOver = false
  const end = () => {
    if (isOver) return
    isOver = true
    const next = waiting.shift()
    if (next) next()
    else running--
  }
  const timer = setTimeout(end, longestTurn)
  try {
    return await load()
  } finally {
    clearTimeout(timer)
    end()
  }
}

/** Loads what draws nothing on the first page behind it, as often as it takes. */
export async function loadBehind<T>(load: () => Promise<T>): Promise<T> {
  await firstPage.shown()
  for (let pause = firstPause; ; pause = Math.min(2 * pause, longestPause))
    try {
      return await inTurn(load)
    } catch (error) {
      LogUtil.warn(`loadBehind: ${nameFailure(error)}`)
      await new Promise((done) => setTimeout(done, pause))
    }
}

/**
 * Starts what works unseen, behind the first page, and not before it is needed (observed): most homes never need most of
 * it. Answers how to stop.
 */
export function startBehind(load: () => Promise<() => () => void>, isNeeded = (): boolean => true): () => void {
  let isOver = false
  let stop: (() => void) | undefined
  const begin = async () => {
    const start = await loadBehind(load)
    if (!isOver) stop = start()
  }
  void firstPage.shown().then(() => {
    if (!isOver) stop = when(isNeeded, () => void begin())
  })
  return () => {
    isOver = true
    stop?.()
  }
}
