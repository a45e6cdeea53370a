/*
 * Maps a screen's name to a function that opens it with a named thing.
 */
import type { Shots } from '../ui/gallery/shots'

export default {
  MatterHubCenterScreen: ({ open, thing }) => open('MatterHubCenterScreen', { thing: thing('Color lamp') }),
} satisfies Shots
