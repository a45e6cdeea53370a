import { useId, useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { colourScale } from '../../../../ui/colour/scale'
import { QXCCTPalletNew, type QXCCTPalletNewHandle } from '../../../../ui/colour/QXCCTPalletNew'
import { ShortcutRow } from '../../../../ui/colour/ShortcutPickers'

const [dark, white] = ['#4A4F55', '#FFFFFF']
/** A white of this brightness in percent. */
export const percent2WhiteColor = colourScale([
  [0, dark],
  [100, white],
])

/** A brightness in percent, as the user has stored it. */
interface Level {
  br: number
}
const fixed: readonly Level[] = [{ br: 25 }, { br: 50 }, { br: 100 }]

interface Props {
  bright: number
  /** The levels that the user has stored. */
  own?: readonly Level[]
  onKeep?(level: Level): void
  onRemove?(index: number): void
  onChange(bright: number, isLast: boolean): void
}

/** The field on which the brightness is set, from dark to white. */
function Plane() {
  const id = useId()
  const [width, height] = [HorizontalSize(686), HorizontalSize(300)]
  return (
    <Svg width={width} height={height}>
      <Defs>
        <LinearGradient id={id} x1="0" x2="1" y1="0" y2="0">
          <Stop offset="0.04" stopColor={dark} />
          <Stop offset="0.96" stopColor={white} />
        </LinearGradient>
      </Defs>
      <Rect width={width} height={height} rx={HorizontalSize(24)} fill={`url(#${id})`} />
    </Svg>
  )
}

/** Sets the brightness of white light, on a field or with one press on a stored level. */
export function WhitePicker({ bright, onChange, ...own }: Props) {
  const styles = pickerStyles.use()
  const pallet = useRef<QXCCTPalletNewHandle>(null)
  useLayoutEffect(() => pallet.current?.setTemperature(bright)) // also after a refused command, which changes nothing
  const toLevel = (value: number) => Math.max(1, Math.round(value))
  return (
    <View style={styles.picker}>
      <View style={styles.plane}>
        <QXCCTPalletNew
          ref={pallet}
          accessibilityLabel={I18n.t('BRIGHTNESS')}
          pickerSize="large"
          svgComp={<Plane />}
          colorOf={percent2WhiteColor}
          defaultTemperature={bright}
          onChangeTemperature={(value, isLast) => onChange(toLevel(value), isLast)}
        />
      </View>
      <ShortcutRow<Level>
        {...own}
        fixed={fixed}
        now={{ br: bright }}
        colorOf={({ br }) => percent2WhiteColor(br)}
        isNow={({ br }) => br === bright}
        onPress={({ br }) => onChange(br, true)}
      />
    </View>
  )
}

const pickerStyles = createStyles((colors) => ({
  picker: { gap: HorizontalSize(16) },
  plane: {
    alignSelf: 'center',
    borderRadius: HorizontalSize(24),
    boxShadow: `0 0 0 1px ${colors.borderColor}`, // the bright end is as white as the page
  },
}))
