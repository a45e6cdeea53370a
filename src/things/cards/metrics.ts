import { HorizontalSize } from '../../core/look/measures'
import { countChannels } from '../model/countChannels'
import type { Thing } from '../model/Thing'

/** Heights of a row by its lines, in design pixels. */
const heights = { oneLine: 152, twoLine: 284, threeLine: 452 }
/** How many lines a row has. */
export type ListType = keyof typeof heights

/** How opaque a switch is in a list: offline, with a fault, and otherwise. */
export const listItemStyleConfig = { opacityConfig: 0.6, errorOpacity: 0.4, onlineOpacityConfig: 1 }

function getLines(size: number | undefined): ListType {
  if (size === 1) return 'oneLine'
  return size && size > 4 ? 'threeLine' : 'twoLine'
}

/** The least height of a thing's row: by the type's `listType`, or else by the number of channels. */
export function getListItemHeightStyle({ thing, listType }: { thing: Thing; listType?: string }): { height: number } {
  const lines = listType
    ? listType in heights
      ? (listType as ListType)
      : 'twoLine'
    : getLines(thing.template && countChannels(thing.template, thing.unwatchedParams ?? {}))
  return { height: HorizontalSize(heights[lines]) }
}
