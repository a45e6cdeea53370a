/** All that send out the home's password at this moment. */
export const runningSearches = new Set<{ clearTask(): void }>()
