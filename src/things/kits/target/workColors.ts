/** Colours for what a device does with the air (heat, cool, …), the same on every page. */
export const workColors = { heat: '#F0971E', cool: '#5AA9F5', dry: '#77B7FF' }
