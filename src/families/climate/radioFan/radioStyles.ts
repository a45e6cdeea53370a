/*
 * Arranges the rows of keys on the fan pages: one spreads its keys to both sides, the other
 * gathers them in the centre.
 */
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'

export const radioStyles = createStyles(() => ({
  /** Keys in the corners, beside the fan. */
  top: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: HorizontalSize(16),
    paddingTop: HorizontalSize(16),
    paddingHorizontal: HorizontalSize(30),
  },
  middle: { flexDirection: 'row', justifyContent: 'center', gap: HorizontalSize(24) },
}))
