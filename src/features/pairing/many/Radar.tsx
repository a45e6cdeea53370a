/*
 * Draws rings that grow out of a picture of the phone, with a disc for each of the first eight
 * devices; further ones are left out here. One looping value drives the three rings, each shifted
 * by a third. A disc takes its place from its index in `devices`, so the caller has to keep the
 * order stable, or discs would show other devices. Lengths are design units that `Size` converts.
 */
import { useEffect, useState } from 'react'
import { ActivityIndicator, Animated, useWindowDimensions, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { Check } from '../../../ui/icons'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { useLoop } from '../../../ui/small/useLoop'
import { useScreenOn } from '../../../ui/small/useScreenOn'
import { DevicePicture } from '../devicePicture'
import { StepPicture } from '../pictures'
import type { FoundDevice } from './PairProgress'

/**
 * The offsets in `places` count from the middle of this field, to the right and downwards.
 */
const field = { width: 670, height: 560 }
const picture = 232
const disc = 92
/**
 * The badge holds a spinner of 26 or a tick of 24, and sticks out 4 past the disc's lower corner.
 */
const mark = 36
/** How far each ring has gone out when the animation begins, from 0 to 1. */
const ahead = [0, 1 / 3, 2 / 3]
/** In a low window the radar is smaller, to leave room for the list below. */
const low = { window: 680, scale: 0.6 }
/** Milliseconds in which a ring goes out. */
const pulse = 4200

/** The places around the phone, the nearest first. They don't overlap. */
const places = [
  [-222, -112],
  [226, -72],
  [-176, 140],
  [190, 142],
  [66, -214],
  [-96, -220],
  [-282, 28],
  [286, 58],
] as const

/** A device on the radar. */
function Found({ device, place: [x, y] }: { device: FoundDevice; place: readonly [number, number] }) {
  const styles = radarStyles.use()
  // Created once and kept across renders, so a change of status doesn't make the disc pop up
  // again.
  const [shown] = useState(() => new Animated.Value(0))
  useEffect(() => {
    Animated.spring(shown, { toValue: 1, friction: 6, tension: 70, useNativeDriver: nativeDriver }).start()
  }, [shown])
  const isAdded = device.status === 'reslove'
  // Turns an offset from the middle into the disc's corner. The first place, [-222, -112], gives
  // left 335 - 222 - 46 = 67 and top 280 - 112 - 46 = 122.
  const place = { left: Size(field.width / 2 + x - disc / 2), top: Size(field.height / 2 + y - disc / 2) }
  return (
    <Animated.View style={[styles.disc, place, { transform: [{ scale: shown }] }]}>
      <DevicePicture uiid={device.uiid} ssid={device.deviceSSID} size={Size(56)} isOn={isAdded} />
      {device.status === 'pending' && (
        <View style={styles.mark}>
          <ActivityIndicator size={Size(26)} color={styles.ring.borderColor} />
        </View>
      )}
      {isAdded && (
        <View style={[styles.mark, styles.tick]}>
          <Check size={Size(24)} strokeWidth={3} color={styles.tickIcon.color} />
        </View>
      )}
    </Animated.View>
  )
}

/** Shows the search for new devices: rings go out from the phone, and the devices found appear around it. */
export function Radar({ devices = [], isCalling }: { devices?: readonly FoundDevice[]; isCalling: boolean }) {
  const styles = radarStyles.use()
  const loop = useLoop(isCalling, pulse)
  useScreenOn(isCalling)
  const isLow = useWindowDimensions().height < low.window
  return (
    <View style={[styles.field, isLow && styles.low]} aria-hidden>
      {ahead.map((part) => {
        // Wraps the shifted value back below 1: with the loop at 0.5, the ring that is 2/3 ahead
        // stands at about 0.17.
        const way = Animated.modulo(Animated.add(loop, part), 1)
        const scale = way.interpolate({ inputRange: [0, 1], outputRange: [0.36, 1] })
        // Invisible at both ends, so the jump from full size back to the start isn't seen. It is
        // brightest, at 0.5, when 0.15 of the way is done.
        const opacity = way.interpolate({ inputRange: [0, 0.15, 1], outputRange: [0, 0.5, 0] })
        return <Animated.View key={part} style={[styles.ring, { opacity, transform: [{ scale }] }]} />
      })}
      <View>
        <StepPicture name="phone" size={Size(picture)} />
      </View>
      {devices.slice(0, places.length).map((device, index) => (
        <Found key={index} device={device} place={places[index]!} />
      ))}
    </View>
  )
}

/**
 * At the smallest scale, 0.36, a ring measures about 230, just under the phone picture's 232, so
 * it seems to come from behind it. At full size it is taller than the field, but has faded out by
 * then.
 */
const ring = 640
/**
 * A transform doesn't change the room that a view takes in the layout. The negative margins of
 * `low` give it back: 560 × (1 - 0.6) / 2 = 112 units at the top and at the bottom.
 */
const radarStyles = createStyles((colors) => ({
  field: {
    alignSelf: 'center',
    width: Size(field.width),
    height: Size(field.height),
    alignItems: 'center',
    justifyContent: 'center',
  },
  low: { transform: [{ scale: low.scale }], marginVertical: (-Size(field.height) * (1 - low.scale)) / 2 },
  ring: {
    position: 'absolute',
    width: Size(ring),
    height: Size(ring),
    borderWidth: Size(3),
    borderRadius: radius.round,
    borderColor: colors.highLightTextColor,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  disc: {
    position: 'absolute',
    width: Size(disc),
    height: Size(disc),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
    boxShadow: '0 2px 10px rgba(0, 40, 30, 0.12)',
  },
  mark: {
    position: 'absolute',
    end: -Size(4),
    bottom: -Size(4),
    width: Size(mark),
    height: Size(mark),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
  },
  tick: { backgroundColor: colors.buttonBackgroundColor },
  tickIcon: { color: colors.buttonTitleColor },
}))
