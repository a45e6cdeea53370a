import type { Shots } from '../ui/gallery/shots'

/** The params with which `npm run shots` opens this folder's pages. */
export default {
  MatterHubCenterScreen: ({ open, thing }) => open('MatterHubCenterScreen', { thing: thing('Color lamp') }),
} satisfies Shots
