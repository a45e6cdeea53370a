/** Names a failure for the log: its HTTP status, code or type. Its message may quote a reply, so it isn't logged. */
export function nameFailure(failure: unknown): string {
  const { status, error, name } = (failure ?? {}) as { status?: number; error?: number; name?: string }
  return String(status ?? error ?? name ?? failure)
}
