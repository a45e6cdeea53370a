import { configure } from 'mobx'
import { vi } from 'vitest'

/** How many calls to look through for the component. */
const maxCalls = 60
/** Matches a line of the call stack that calls a component. */
const componentCall = /^at ([A-Z]\w*) /

/** The name of the component that is being rendered now; undefined in effects and presses. */
function findComponent(): string | undefined {
  const frames = new Error().stack!.split('\n').map((line) => line.trim())
  const react = frames.findIndex((line) => /react.stack.bottom.frame/.test(line))
  return componentCall.exec(frames[react - 1] ?? '')?.[1]
}

/**
 * For tests: names the components that read observable values during this work without being observers. They would go on
 * showing old values.
 */
export function findUnobserved(work: () => void): string[] {
  const found = new Set<string>()
  const { stackTraceLimit } = Error
  Error.stackTraceLimit = maxCalls
  configure({ observableRequiresReaction: true })
  const warn = vi.spyOn(console, 'warn').mockImplementation((text: unknown) => {
    const [, name] = /Observable '(.*)' being read outside/.exec(String(text)) ?? []
    if (!name || name.startsWith('Translator')) return // another language renders everything anew
    const component = findComponent()
    if (component) found.add(`${component}: ${name}`)
  })
  try {
    work()
  } finally {
    configure({ observableRequiresReaction: false })
    warn.mockRestore()
    Error.stackTraceLimit = stackTraceLimit
  }
  return [...found]
}
