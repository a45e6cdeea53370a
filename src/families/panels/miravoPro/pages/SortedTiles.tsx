/*
 * Shows a page's entries as a grid of three columns on the panel's wallpaper. A long press lifts a
 * tile and letting go drops it, after which `TileGrid` gives the new order to `onSorted`; nothing
 * is stored here.
 */
import type { Picture } from '../../../../ui/touch/QXImage'
import { TileGrid } from '../../../../ui/lists/TileGrid'
import { PanelGlass, PanelTile, tileHeight } from '../../shared/PanelGlass'
import { View } from 'react-native'
import { HorizontalSize } from '../../../../core/look/measures'

/**
 * A tile without `isOnline` counts as online; only an explicit `false` makes it pale.
 */
interface Tile {
  id: string
  name: string
  icon: Picture
  isOnline?: boolean
}
/**
 * Without `onPress`, tiles ignore a short press but can still be sorted.
 */
interface Props {
  wallpaperId: number
  tiles: readonly Tile[]
  onSorted(ids: string[]): unknown
  onPress?(id: string): void
}

/** What the panel shows, where it shows it; a finger puts it in another order. */
export const SortedTiles = ({ wallpaperId, tiles, onSorted, onPress }: Props) => (
  <PanelGlass wallpaperId={wallpaperId}>
    <View style={{ padding: HorizontalSize(14) }}>
      <TileGrid
        items={tiles}
        getKey={({ id }) => id}
        columns={3}
        rowHeight={tileHeight()}
        onSorted={onSorted}
        renderItem={({ id, name, icon, isOnline = true }, { isLifted, lift, drop }) => (
          <PanelTile
            {...{ name, icon, isLifted }}
            isPale={!isOnline}
            onPress={onPress && (() => onPress(id))}
            onLongPress={lift}
            onPressOut={drop}
          />
        )}
      />
    </View>
  </PanelGlass>
)
