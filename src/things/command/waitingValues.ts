/** Functions that send a slider's value which is still held back, by the device's id. Called before any other command. */
export const waitingValues = new Map<string, () => void>()
