/** Loads `hideDialogsDuring` when it is first needed, and runs it: the first page needn't wait for it. */
export async function openWithoutDialogs(open: () => unknown): Promise<void> {
  const part = await import('./hideDialogsDuring').catch(() => undefined) // without a connection the page opens all the same
  await (part ? part.hideDialogsDuring(open) : open())
}
