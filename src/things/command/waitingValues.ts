/** By thing: what a finger has left a moment ago and still waits for its turn. It goes before any other command. */
export const waitingValues = new Map<string, () => void>()
