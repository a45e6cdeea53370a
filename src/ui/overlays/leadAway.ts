/** Loads `setAside` when it is first needed, and runs it: the first page needn't wait for it. */
export async function leadAway(open: () => unknown): Promise<void> {
  const part = await import('./setAside').catch(() => undefined) // without a connection the page opens all the same
  await (part ? part.setAside(open) : open())
}
