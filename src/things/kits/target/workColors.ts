/** What a device does with the air, on its ring and as the light behind it: the same on every page. */
export const workColors = { heat: '#F0971E', cool: '#5AA9F5', dry: '#77B7FF' }
