/** By device: sends the slider value that is still held back. Called before any other command. */
export const waitingValues = new Map<string, () => void>()
