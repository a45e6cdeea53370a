/** An event with its listeners. */
export interface AppEvent<T> {
  emit(value: T): void
  /** Calls `handler` for each event. Returns a function that stops this. */
  listen(handler: (value: T) => void): () => void
}

/** Creates an event that any code can emit and listen to. */
export function createEvent<T>(): AppEvent<T> {
  const handlers = new Set<(value: T) => void>()
  return {
    emit: (value) => handlers.forEach((handler) => handler(value)),
    listen(handler) {
      handlers.add(handler)
      return () => void handlers.delete(handler)
    },
  }
}
