/*
 * Raw slots come in, `readSlot` turns each into a typed one, and a tile is drawn for it on the
 * glass with the wallpaper. An idle slot becomes a tile with a plus, any other is described by
 * `describeWidget`. A press hands the caller the read slot together with its index.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Plus } from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { PanelGlass, PanelTile } from '../shared/PanelGlass'
import type { Slot } from './protocol'
import { describeWidget, isIdle, readSlot } from './widgets'

interface Props {
  /**
   * Entries may be raw, since they are read here before use.
   */
  slots: readonly unknown[]
  wallpaperId: number
  onPress(slot: Slot, place: number): void
}

/** A picture of the panel's screen with its entries and empty places. */
export const PanelScreen = ({ slots, wallpaperId, onPress }: Props) => {
  const styles = panelStyles.use()
  return (
    <PanelGlass wallpaperId={wallpaperId}>
      {/* the panel reads from the left in every language */}
      <LtrView style={styles.tiles}>
        {slots.map(readSlot).map((slot, place) => {
          const isEmpty = isIdle(slot)
          return (
            <View key={place} style={styles.place}>
              <PanelTile
                {...(isEmpty ? { name: I18n.t('ADD_WIDGETS'), icon: Plus } : describeWidget(slot))}
                isEmpty={isEmpty}
                onPress={() => onPress(slot, place)}
              />
            </View>
          )
        })}
      </LtrView>
    </PanelGlass>
  )
}

/**
 * Three tiles fill a row, so index 4 is the middle one of the second row.
 */
const panelStyles = createStyles(() => ({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', padding: HorizontalSize(14) },
  place: { width: '33.33%' },
}))
