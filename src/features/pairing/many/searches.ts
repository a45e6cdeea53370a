/** All searches that are sending out the home's Wi-Fi password now. */
export const runningSearches = new Set<{ clearTask(): void }>()
