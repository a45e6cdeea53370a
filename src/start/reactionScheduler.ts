/** A touch may change several things one after the other: they all show at once. */
const atOnce = 8
/** Nobody gets a frame while the page is hidden. */
const longestFrame = 100

function onNextFrame(work: () => void): void {
  const run = () => {
    cancelAnimationFrame(frame)
    clearTimeout(timer)
    work()
  }
  const frame = requestAnimationFrame(run)
  const timer = setTimeout(run, longestFrame)
}

/**
 * How MobX tells those who watch: the first changes of each frame at once, and a burst of them together with the next
 * frame. A thousand reports that come in a row are then a few drawings.
 */
export function createReactionScheduler(): (react: () => void) => void {
  let count = 0
  let isWaiting = false
  return (react) => {
    if (isWaiting) return
    if (count === 0)
      onNextFrame(() => {
        count = 0
        if (!isWaiting) return
        isWaiting = false
        react()
      })
    if (count++ < atOnce) react()
    else isWaiting = true
  }
}
