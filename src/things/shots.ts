import type { Shots } from '../ui/gallery/shots'

export default {
  MatterHubCenterScreen: ({ open, thing }) => open('MatterHubCenterScreen', { thing: thing('Colour lamp') }),
} satisfies Shots
