/*
 * Draws the today widget as a grid of tiles, or a note while it has nothing to show.
 * `TodayWidgetManager` supplies the ids, and each tile looks up its own name, icon and state by
 * id. The list is loaded once the picture is on the page, and observing it brings the tiles in
 * when it arrives.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { radius } from '../../../../core/look/type'
import { I18n } from '../../../../core/texts/I18n'
import { House } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { spoken } from '../../../../ui/text/spoken'
import { TodayWidgetManager } from '../TodayWidgetManager'
import { describeWidgetThing } from './widgetThing'

/**
 * Gets only an id and reads the rest while rendering, so a change to one thing redraws its own
 * tile and not the whole widget.
 */
const Tile = observer(function Tile({ id }: { id: string }) {
  const styles = widgetStyles.use()
  // `icon` is renamed because JSX takes a lower-case tag for a built-in element rather than a
  // component.
  const { name, icon: Icon, isOn, isOffline } = describeWidgetThing(id)
  // Offline takes precedence. `describeWidgetThing` never gives `isOn` for an offline thing, so
  // its tile isn't lit either. A thing whose `online` is unknown counts as not offline.
  const state = I18n.t(isOffline ? 'OFFLINE' : isOn ? 'ON' : 'OFF')
  return (
    <View accessible accessibilityLabel={spoken(name, state)} style={styles.tile}>
      <View style={[styles.round, isOn && styles.lit]}>
        <Icon on={isOn} online={!isOffline} size={32} />
      </View>
      <QXText role="small" numberOfLines={2} style={styles.name}>
        {name}
      </QXText>
    </View>
  )
})

/** A picture of the today widget with the user's things. */
export const WidgetPicture = observer(function WidgetPicture() {
  const styles = widgetStyles.use()
  const things = TodayWidgetManager.showWidgetThings
  // Runs once for each time the picture is mounted, not on each redraw.
  useEffect(() => void TodayWidgetManager.load(), [])
  return (
    <View style={styles.stage}>
      <View style={styles.widget}>
        <View style={styles.head}>
          <House size={16} color={styles.mark.color} />
          <QXText role="small">Orvane</QXText>
        </View>
        {things.length ? (
          <View style={styles.tiles}>
            {things.map(({ id }) => (
              <Tile key={id} id={id} />
            ))}
          </View>
        ) : (
          <QXText role="note" style={styles.empty}>
            {I18n.t('TODAY_WIDGET_EMPTY')}
          </QXText>
        )}
      </View>
    </View>
  )
})

/**
 * Tiles are a quarter of the width, so four fit in a row and six things make rows of four and two.
 * The space between columns is padding inside the tiles: a column gap would come on top of four
 * times 25% and push the fourth tile into the next row. Hence only `rowGap` is set.
 */
const widgetStyles = createStyles((colors) => ({
  stage: { padding: 20, borderRadius: radius.card, backgroundColor: colors.introImgBackcolor },
  widget: {
    gap: 14,
    padding: 16,
    borderRadius: 24,
    backgroundColor: colors.itemBackgroundColor,
    boxShadow: '0 8px 24px rgba(13,40,32,0.14)',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  mark: { color: colors.highLightTextColor },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 14 },
  tile: { width: '25%', alignItems: 'center', gap: 6, paddingHorizontal: 4 },
  round: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.inputColor,
  },
  lit: { backgroundColor: colors.cardLitBackgroundColor },
  name: { textAlign: 'center' },
  empty: { paddingVertical: 20, textAlign: 'center' },
}))
