import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { Power } from '../../ui/icons'
import { Toggle } from '../../ui/touch/marks'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { listItemStyleConfig } from './metrics'
import { toggleThing, type ToggleOptions } from './toggleThing'

interface Props extends ToggleOptions {
  thing: Thing
  /** One channel; without it the whole thing. */
  outlet?: number
  name?: string
  /** Presses that come closer together are taken for one. */
  guard?: number
}

/** Reached by Bluetooth advertisements alone: it hears, but never says how it stands. */
const isPressed = ({ template, protocol }: Thing): boolean =>
  String(template.device.wave) === 'bleRemote' || Boolean(protocol['advertising'])

const isOn = ({ protocol, template }: Thing, outlet?: number): boolean =>
  outlet === undefined ? protocol['isOn']() : protocol['indexOnSwitches'](template.device.size)[outlet]

function getOpacity({ protocol }: Thing, online: boolean): number {
  const { opacityConfig, errorOpacity, onlineOpacityConfig } = listItemStyleConfig
  if (!('isError' in protocol)) return online ? onlineOpacityConfig : opacityConfig
  if (!protocol['isError']) return onlineOpacityConfig
  return online ? errorOpacity : opacityConfig
}

/** Switches a thing, or one channel, right in the list. It shows the state that the device has confirmed. */
export const ToggleControl = observer(function ToggleControl({ thing, outlet, name, guard = -1, ...options }: Props) {
  const styles = controlStyles.use()
  const [held, setHeld] = useState(false)
  const online = DeviceHelper.isOnline(thing)
  const pressed = isPressed(thing)
  const on = !pressed && online && isOn(thing, outlet)
  return (
    <QXTouchableOpacity
      accessibilityRole={pressed ? 'button' : 'switch'}
      accessibilityLabel={name ?? thing.name}
      aria-checked={pressed ? undefined : on}
      timeOutInterval={guard}
      hitSlop={12}
      onPressIn={() => setHeld(true)}
      onPressOut={() => setHeld(false)}
      onPress={() => void (thing.protocol['isError'] || toggleThing(thing, outlet, options))}
    >
      {pressed ? (
        <View style={[styles.button, held && styles.held]}>
          <Power size={HorizontalSize(40)} color={(held ? styles.heldIcon : styles.icon).color as string} />
        </View>
      ) : (
        <View style={{ opacity: getOpacity(thing, online) }}>
          <Toggle size={HorizontalSize(54)} on={on} />
        </View>
      )}
    </QXTouchableOpacity>
  )
})

const controlStyles = createStyles((colors) => ({
  button: {
    width: HorizontalSize(80),
    height: HorizontalSize(80),
    borderRadius: HorizontalSize(40),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  held: { backgroundColor: colors.buttonBackgroundColor },
  icon: { color: colors.highLightTextColor },
  heldIcon: { color: colors.buttonTitleColor },
}))
