type Task = (data: object) => Promise<void>

const registered = new Map<string, () => Task>()

/** On a phone the widget host starts these tasks. Here the page around this frame does, by their names. */
function listen(): void {
  addEventListener('message', ({ source, origin, data }: MessageEvent<{ task?: string; data?: object } | null>) => {
    if (source !== parent || origin !== location.origin || !data?.task) return
    const provide = registered.get(data.task)
    if (provide) void provide()(data.data ?? {})
  })
}

/** Browsers have no such tasks, so the page says which one it has, and takes it from its own desk alone. */
export function registerHeadlessTask(name: string, provide: () => Task): void {
  const isFramed = typeof window !== 'undefined' && window.parent !== window
  if (isFramed && !registered.size) listen()
  registered.set(name, provide)
  if (isFramed) window.parent.postMessage({ registered: name }, location.origin)
}
