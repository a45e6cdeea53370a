/** A failure in a word: its HTTP status or the app's code. Messages may quote a reply, so they stay out of logs. */
export function nameFailure(failure: unknown): string {
  const { status, error, name } = (failure ?? {}) as { status?: number; error?: number; name?: string }
  return String(status ?? error ?? name ?? failure)
}
