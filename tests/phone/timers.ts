type Work = (...values: any[]) => unknown

/** Creates React Native's timers, which stop while the app is in the background, and its scheduler, which doesn't. */
export function createTimers() {
  let isResting = false
  const due: Work[] = []
  const runOrPostpone =
    (work: Work): Work =>
    (...values) =>
      isResting ? void due.push(() => work(...values)) : work(...values)

  function schedule(_priority: number, work: Work): object {
    const task = { work }
    const run = () => {
      const next = task.work(false)
      if (typeof next !== 'function') return
      task.work = next as Work
      setImmediate(run)
    }
    setImmediate(run)
    return task
  }
  const nativeRuntimeScheduler = {
    unstable_ImmediatePriority: 1,
    unstable_UserBlockingPriority: 2,
    unstable_NormalPriority: 3,
    unstable_LowPriority: 4,
    unstable_IdlePriority: 5,
    unstable_scheduleCallback: schedule,
    unstable_cancelCallback: (task: { work: Work }) => void (task.work = () => undefined),
    unstable_shouldYield: () => false,
    unstable_requestPaint: () => undefined,
    unstable_getCurrentPriorityLevel: () => 3,
    unstable_now: () => performance.now(),
  }
  const ids = new Map<number, unknown>()
  let last = 0
  /** Gives a timer a number, by which the engine can end it. */
  const numberTimer = (timer: unknown) => {
    ids.set(++last, timer)
    return last
  }
  const stopTimer = (id: number) => {
    clearTimeout(ids.get(id) as number)
    ids.delete(id)
  }
  return {
    /** The engine’s global functions. */
    own: {
      nativeRuntimeScheduler,
      setTimeout: (work: Work, time?: number, ...values: unknown[]) =>
        numberTimer(setTimeout(runOrPostpone(work), time, ...values)),
      clearTimeout: stopTimer,
      setInterval: (work: Work, time: number) => numberTimer(setInterval(runOrPostpone(work), Math.min(time, 1000))), // the log comes soon
      clearInterval: stopTimer,
      requestAnimationFrame: (draw: Work) =>
        numberTimer(
          setTimeout(
            runOrPostpone(() => draw(performance.now())),
            16,
          ),
        ),
      cancelAnimationFrame: stopTimer,
    },
    /** Stops the timers, as a phone does in the background; what was due meanwhile runs when they go on. */
    rest(isOn: boolean): void {
      isResting = isOn
      if (!isOn) for (const work of due.splice(0)) work()
    },
  }
}
