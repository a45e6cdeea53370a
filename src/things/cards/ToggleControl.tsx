/*
 * Draws the switch of a thing or of one channel and hands a press to `toggleInList`. A device that
 * never reports gets a `Key`, one whose state can't be read gets nothing, and the others get a
 * `Toggle`. The component itself remembers only whether it is being held; the known state, the
 * asked state and the running command are read from outside on each render.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { Power } from '../../ui/icons'
import { Ring, Toggle } from '../../ui/touch/marks'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import type { CommandOptions } from '../command/commandThing'
import { isBusy } from '../command/onItsWay'
import { getAsked } from '../command/toggleThing'
import { isStateCurrent } from '../model/stateAge'
import type { Thing } from '../model/Thing'
import { listItemStyleConfig } from './metrics'
import { neverReports, wasOn, readOn } from './state'
import { toggleInList } from './toggleInList'

interface Props extends CommandOptions {
  thing: Thing
  /** One channel; without it the whole thing. */
  outlet?: number
  /**
   * Read out by screen readers in place of the thing's name.
   */
  name?: string
}

/** How opaque the switch is: pale while the thing is offline or reports a fault. */
function getOpacity({ protocol }: Thing, online: boolean): number {
  const { opacityConfig, errorOpacity, onlineOpacityConfig } = listItemStyleConfig
  // A protocol without this field can't tell of a fault, so only being online counts.
  if (!('isError' in protocol)) return online ? onlineOpacityConfig : opacityConfig
  if (!protocol.isError) return onlineOpacityConfig
  // Being offline goes before the fault: `errorOpacity` is used only while the thing is online.
  return online ? errorOpacity : opacityConfig
}

/** A plain key in place of the switch, for devices that never report their state. */
function Key({ held, busy }: { held: boolean; busy: boolean }) {
  const styles = controlStyles.use()
  const color = (held ? styles.heldIcon : styles.icon).color as string
  // Both signs are drawn at the same size, so the key stays as it is when a command starts or
  // ends.
  const Sign = busy ? Ring : Power
  return (
    <View style={[styles.button, held && styles.held]}>
      <Sign size={HorizontalSize(40)} color={color} />
    </View>
  )
}

/** Switches a thing, or one channel, in the list. It shows the pressed state at once; screen readers hear the confirmed one. */
export const ToggleControl = observer(function ToggleControl({ thing, outlet, name, ...options }: Props) {
  const [held, setHeld] = useState(false)
  const isKey = neverReports(thing)
  // Compares with `undefined`, because `false` is a readable "off" that must be drawn. The check
  // has to stay below `useState`, as React needs the same hooks on each render.
  if (!isKey && readOn(thing, outlet) === undefined) return null
  const on = wasOn(thing, outlet)
  const busy = isBusy(thing, outlet)
  // A press on a switch that is on makes `getAsked` return false, which `??` keeps: the toggle
  // moves to off at once, while `aria-checked` stays true until the known state changes. `held`
  // changes only the look of the `Key`.
  return (
    <QXTouchableOpacity
      accessibilityRole={isKey ? 'button' : 'switch'}
      accessibilityLabel={name ?? thing.name}
      aria-checked={isKey ? undefined : on}
      aria-busy={busy}
      timeOutInterval={-1}
      hitSlop={12}
      onPressIn={() => setHeld(true)}
      onPressOut={() => setHeld(false)}
      onPress={() => void toggleInList(thing, outlet, options)}
    >
      {isKey ? (
        <Key held={held} busy={busy} />
      ) : (
        <View style={{ opacity: getOpacity(thing, isStateCurrent(thing)) }}>
          <Toggle size={HorizontalSize(54)} on={getAsked(thing, outlet) ?? on} busy={busy} />
        </View>
      )}
    </QXTouchableOpacity>
  )
})

/**
 * `held` and `heldIcon` belong together: the sign changes its colour along with the background, so
 * that it stands out in both states.
 */
const controlStyles = createStyles((colors) => ({
  button: {
    width: HorizontalSize(80),
    height: HorizontalSize(80),
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  held: { backgroundColor: colors.buttonBackgroundColor },
  icon: { color: colors.highLightTextColor },
  heldIcon: { color: colors.buttonTitleColor },
}))
