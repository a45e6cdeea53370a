/*
 * Draws one channel of a thing as a button and passes a press on to `toggleInList`. It holds no
 * state of its own: as an observer it is drawn again when the observable values it reads change.
 * The look follows the state that a press has asked for, while screen readers get the known state
 * and hear that a command is on its way.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { QXText } from '../../ui/text/QXText'
import { Ring } from '../../ui/touch/marks'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import type { CommandOptions } from '../command/commandThing'
import { isBusy } from '../command/onItsWay'
import { getAsked } from '../command/toggleThing'
import { DeviceHelper } from '../model/DeviceHelper'
import { isStateCurrent } from '../model/stateAge'
import type { Thing } from '../model/Thing'
import { listItemStyleConfig } from './metrics'
import { neverReports, wasOn } from './state'
import { toggleInList } from './toggleInList'

/**
 * Shared by the lamp and the ring, so the channel's name doesn't move when one replaces the other.
 */
const lampSize = 20

/** A button that switches one channel from the list. It is lit while the channel is on. */
export const ChannelButton = observer(function ChannelButton(props: { thing: Thing; outlet: number } & CommandOptions) {
  const { thing, outlet, ...options } = props
  const styles = channelStyles.use()
  const name = DeviceHelper.getDeviceChannelName(thing, outlet)
  // Such a device gets no lamp, no checked state and no fading, as each of them would claim
  // something about its state.
  const isKey = neverReports(thing)
  const isOn = wasOn(thing, outlet)
  // Needs `??`, because an asked "off" is `false` and must win. If the channel is on and a press
  // asks for off, `on` is false at once while `isOn` is still true.
  const on = isKey ? isOn : (getAsked(thing, outlet) ?? isOn)
  const busy = isBusy(thing, outlet)
  return (
    <QXTouchableOpacity
      accessibilityRole={isKey ? 'button' : 'switch'}
      accessibilityLabel={`${thing.name}, ${name}`}
      aria-checked={isKey ? undefined : isOn}
      aria-busy={busy}
      timeOutInterval={-1}
      style={[styles.channel, isKey && styles.key, on && styles.on, !isKey && !isStateCurrent(thing) && styles.old]}
      onPress={() => toggleInList(thing, outlet, options)}
    >
      {busy ? (
        <Ring size={HorizontalSize(lampSize)} color={(on ? styles.onText : styles.text).color as string} />
      ) : (
        !isKey && <View style={[styles.lamp, on && styles.lampOn]} />
      )}
      <QXText role="note" numberOfLines={2} style={on ? styles.onText : styles.text}>
        {name}
      </QXText>
    </QXTouchableOpacity>
  )
})

/**
 * Later styles in the button's list win: `on` replaces the background of `channel`, while `old`
 * changes only the opacity and so combines with both.
 */
const channelStyles = createStyles((colors) => ({
  channel: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(12),
    minHeight: 44,
    paddingHorizontal: HorizontalSize(18),
    borderRadius: radius.field,
    backgroundColor: colors.inputColor,
  },
  /** No lamp is shown for these devices: their state isn't known. */
  key: { justifyContent: 'center' },
  on: { backgroundColor: colors.cardLitBackgroundColor },
  old: { opacity: listItemStyleConfig.opacityConfig },
  lamp: {
    width: HorizontalSize(lampSize),
    height: HorizontalSize(lampSize),
    borderRadius: radius.round,
    borderWidth: 1.5,
    borderColor: colors.placeholderColor,
  },
  lampOn: { borderWidth: 0, backgroundColor: colors.highLightTextColor },
  text: { flexShrink: 1, color: colors.textColor },
  onText: { flexShrink: 1, color: colors.highLightTextColor },
}))
