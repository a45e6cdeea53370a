import { hostMemory } from '../../../src/native/standIns/widgetHost'
import { programNames } from '../home/programs'
import { actions, button, row, type Section, toggle } from '../section'

/** Whether the phone's storage is full. */
let isFull = false

/** Frames whose storage is made full again after a restart. */
const watched = new Set<HTMLIFrameElement>()

/** Makes the phone's storage full: the app can't write anything, also after a restart. */
function fillStorage(frame: HTMLIFrameElement): void {
  if (!watched.has(frame)) frame.addEventListener('load', () => fillStorage(frame))
  watched.add(frame)
  const page = frame.contentWindow as (Window & typeof globalThis) | null
  if (!page) return
  const { prototype } = page.IDBObjectStore
  const put = ((prototype as any).ownPut ??= prototype.put) as IDBObjectStore['put']
  prototype.put = function (...args) {
    if (isFull) throw new page.DOMException('The phone is full', 'QuotaExceededError')
    return put.apply(this, args)
  }
}

/** The phone's home page, and what can go wrong with it. */
const section: Section = {
  title: 'Widgets',
  order: 6,
  draw({ widgetReport }, run, { home, all: [first] }) {
    if (!home || !first) return []
    const startsNothing = Boolean(hostMemory.get('startsNothing'))
    const running = programNames.filter((name) => home.programs.isRunning(name))
    const mayStart = 'Apps may start in the background'
    const full = 'The phone has no room'
    return [
      row(
        mayStart,
        toggle(mayStart, !startsNothing, () => {
          hostMemory.set('startsNothing', startsNothing ? undefined : true)
          home.returnToApp()
          return run('state')
        }),
      ),
      row(
        full,
        toggle(full, isFull, () => {
          isFull = !isFull
          fillStorage(first.frame)
          return run('state')
        }),
      ),
      actions(button('End the user’s tokens', () => run('endTokens'))),
      ...running.map((name) =>
        row(
          `Program: ${name}`,
          button('End', () => home.programs.end(name)),
        ),
      ),
      ...(widgetReport ? [row(`Reported: ${widgetReport.map(({ type }) => type).join(', ') || 'none'}`)] : []),
    ]
  },
}

export default section
