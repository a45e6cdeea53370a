import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** The device's switch in the middle of a ring. */
export interface RingPower {
  label: string
  isOn?: boolean
  busy?: boolean
  onPress(): void
}
interface Props {
  /** The whole content as one text, for screen readers. */
  reading: string
  /** Makes the middle the device's switch. */
  power?: RingPower
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** The content of the middle of a ring. */
export const RingCentre = ({ reading, power, style, children }: Props) =>
  power ? (
    <QXTouchableOpacity
      accessibilityRole="switch"
      timeOutInterval={-1}
      accessibilityLabel={`${power.label}, ${reading}`}
      aria-checked={power.isOn}
      aria-busy={power.busy}
      onPress={power.onPress}
      style={style}
    >
      {children}
    </QXTouchableOpacity>
  ) : (
    <View accessible accessibilityLabel={reading} style={[style, { pointerEvents: 'none' }]}>
      {children}
    </View>
  )
