/** `setAside` for the first page, which does without it until something leads elsewhere. */
export async function leadAway(open: () => unknown): Promise<void> {
  const part = await import('./setAside').catch(() => undefined) // without a connection the page opens all the same
  await (part ? part.setAside(open) : open())
}
