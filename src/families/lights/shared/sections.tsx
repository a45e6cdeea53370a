import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { pickerStyles } from '../../../things/kits/pickers/PickerCard'
import { QXColorWheel } from '../../../ui/colour/wheels'
import { Row } from '../../../ui/page/Row'

// Parts of the pages for a light's action in a timer, in a scene, or when the power returns.

interface SectionProps {
  title: string
  /** The chosen value, shown beside the title. */
  value?: string | undefined
  /** Whether the action leaves this part unchanged. */
  ifForbid?: boolean
  /** Called for a press on the switch. True: the action includes this part from now on. */
  onDisableChanged?(isOn: boolean): void
  hiddenSwitch?: boolean
  children?: ReactNode
}

/** A picker with its title, and a switch that takes it out of the action. */
export function TimerOperatorSection(props: SectionProps) {
  const { title, value, ifForbid, onDisableChanged, hiddenSwitch, children } = props
  const turn = hiddenSwitch ? {} : { on: !ifForbid, onToggle: (isOn: boolean) => onDisableChanged?.(isOn) }
  const styles = sectionStyles.use()
  return (
    <View style={pickerStyles.use().frame}>
      <Row name={title} value={value} {...turn} />
      {children && <View style={styles.content}>{children}</View>}
    </View>
  )
}

interface RowProps {
  name: string
  onPress(): void
}
/** A row in a section that opens a page. It reaches to the edges of the card. */
export const SectionRow = (props: RowProps) => (
  <View style={sectionStyles.use().row}>
    <Row {...props} />
  </View>
)

/** The size of a colour pallet in a section. */
export const sectionPallet = () => ({
  width: HorizontalSize(634),
  height: HorizontalSize(184),
  inset: HorizontalSize(30),
})

interface MaskProps {
  hideMask?: boolean
  maskStyle?: StyleProp<ViewStyle>
  wrapStyle?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** Greys out controls that can't be used now. */
export function DisableMaskView({ hideMask = true, maskStyle, wrapStyle, children }: MaskProps) {
  const styles = sectionStyles.use()
  return (
    <View style={wrapStyle}>
      {children}
      {!hideMask && <View testID="mask" style={[styles.mask, maskStyle]} />}
    </View>
  )
}

interface ColorProps {
  ref?: Ref<{ setDisable(flag: boolean): void }>
  title?: string
  initColorHex?: string
  defaultDisable?: boolean
  onDisableChanged?(disabled: boolean): void
  onColorChanged?(color: string): void
}

/** Chooses a colour, or none. No page uses it. */
export function ColorComponent({ ref, title, initColorHex = '#ffffff', defaultDisable = false, ...props }: ColorProps) {
  const [disable, setDisable] = useState(defaultDisable)
  useImperativeHandle(ref, () => ({ setDisable }))
  const toggleSection = (isOn: boolean) => {
    setDisable(!isOn)
    props.onDisableChanged?.(!isOn)
  }
  return (
    <TimerOperatorSection
      title={title ?? I18n.t('SWEEPING_ROBOT_MODE_COLOR')}
      ifForbid={disable}
      onDisableChanged={toggleSection}
    >
      <DisableMaskView hideMask={!disable} wrapStyle={sectionStyles.use().wheel}>
        <QXColorWheel
          initialColor={initColorHex}
          thumbSize={HorizontalSize(50)}
          onColorEndChange={props.onColorChanged}
        />
      </DisableMaskView>
    </TimerOperatorSection>
  )
}

const sectionStyles = createStyles((colors) => ({
  content: { paddingHorizontal: HorizontalSize(28), paddingBottom: HorizontalSize(28) },
  row: { margin: -HorizontalSize(28), marginTop: 0 },
  wheel: { alignItems: 'center' },
  mask: {
    ...StyleSheet.absoluteFill,
    zIndex: 1,
    opacity: 0.7,
    backgroundColor: colors.itemBackgroundColor,
  },
}))
