import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { radius } from '../../core/look/type'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { Eased } from '../../ui/small/Eased'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { isStateCurrent } from '../model/stateAge'
import type { Thing } from '../model/Thing'
import { openThing } from './openThing'
import { neverReports, isAlarmed } from './state'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
  online?: boolean
  /** Tints the tile: the thing is on. */
  lit?: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/**
 * The background of a thing in every list: plain while it is off, tinted while it is on, red while it raises the alarm, darker
 * while its state isn't current. A touch opens the thing, except on controls. Other children must let touches through.
 */
export const Tile = observer(function Tile(props: Props) {
  const { thing, navigation, online = isStateCurrent(thing), lit = false, style, children } = props
  const styles = tileStyles.use()
  const [held, setHeld] = useState(false)
  return (
    <View style={[styles.tile, !online && !neverReports(thing) && styles.offline, style]}>
      <Eased opacity={+(online && lit)} style={[styles.cover, styles.lit, isAlarmed(thing) && styles.alarm]} />
      <QXTouchableOpacity
        accessibilityLabel={I18n.t('OPEN_DETAILS', { name: thing.name })}
        activeOpacity={1}
        style={[styles.cover, held && styles.held]}
        onPressIn={() => setHeld(true)}
        onPressOut={() => setHeld(false)}
        onPress={() => openThing(navigation, thing)}
      />
      {children}
    </View>
  )
})

const tileStyles = createStyles((colors) => ({
  tile: { borderRadius: radius.card, backgroundColor: colors.cardOnlineBackgroundColor },
  offline: { backgroundColor: colors.cardOfflineBackgroundColor },
  cover: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, borderRadius: radius.card },
  lit: { backgroundColor: colors.cardLitBackgroundColor, pointerEvents: 'none' },
  alarm: { backgroundColor: colors.errorBackgroundColor },
  held: { backgroundColor: colors.indicatorMaskColor },
}))
