/**
 * Opens a page and hides open dialogs meanwhile: see `hideDialogsDuring`, which is loaded only now to keep the first
 * page quick.
 */
export async function openWithoutDialogs(open: () => unknown): Promise<void> {
  const part = await import('./hideDialogsDuring').catch(() => undefined) // without a connection the page opens all the same
  await (part ? part.hideDialogsDuring(open) : open())
}
