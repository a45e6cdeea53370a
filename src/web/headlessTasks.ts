type Task = (data: object) => Promise<void>

const registered = new Map<string, () => Task>()

/** Starts a task when the simulator's page, which contains this frame, asks for it. On a phone, widgets start them. */
function listenForTaskRequests(): void {
  addEventListener('message', ({ source, origin, data }: MessageEvent<{ task?: string; data?: object } | null>) => {
    if (source !== parent || origin !== location.origin || !data?.task) return
    const provide = registered.get(data.task)
    if (provide) void provide()(data.data ?? {})
  })
}

/** Registers a task that can run without screens, for widgets. Replaces React Native's function, which browsers lack. */
export function registerHeadlessTask(name: string, provide: () => Task): void {
  const isFramed = typeof window !== 'undefined' && window.parent !== window
  if (isFramed && !registered.size) listenForTaskRequests()
  registered.set(name, provide)
  if (isFramed) window.parent.postMessage({ registered: name }, location.origin)
}
