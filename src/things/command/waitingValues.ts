/** For each device the function that sends a slider value which is still held back. Called before any other command. */
export const waitingValues = new Map<string, () => void>()
