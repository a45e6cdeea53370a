/*
 * Draws a tile for each mode it's given and tints the icon by the mode's state, while the caller
 * keeps that state and handles the presses.
 */
import { HorizontalSize } from '../../../core/look/measures'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { PartGrid } from '../../../things/cards/PartGrid'
import { PartTile } from '../../../things/detail/PartTile'
import type { Clock } from '../../../ui/icons'

/**
 * `name` is also the React key of the tile, so it must be unique within a grid.
 */
export interface Mode {
  name: string
  icon: typeof Clock
  isOn: boolean
  /** Rests while something else forbids it. */
  isResting?: boolean
  /**
   * Handed to the tile whether or not the mode rests.
   */
  onPress(): void
}

/** The ways in which a device can work, and which one it does. */
export function ModeGrid({ modes }: { modes: readonly Mode[] }) {
  const colors = getThemeColor(useQXColorScheme())
  // `isResting` is tested first, so a mode that is on but forbidden is pale, too.
  const getColor = ({ isOn, isResting }: Mode) =>
    isResting ? colors.disableColor : isOn ? colors.highLightTextColor : colors.textColor
  return (
    <PartGrid>
      {modes.map((mode) => (
        <PartTile
          key={mode.name}
          name={mode.name}
          picture={<mode.icon size={HorizontalSize(48)} color={getColor(mode)} />}
          isOn={mode.isOn}
          onPress={mode.onPress}
        />
      ))}
    </PartGrid>
  )
}
