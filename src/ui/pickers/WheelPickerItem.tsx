import { compareStructural } from 'mobx'
import { memo, useEffect, useLayoutEffect, useRef } from 'react'
import { StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { Size } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { restyle } from '../sliders/direct'
import { maxFontScale } from '../text/inPlace'

export interface WheelRow {
  key: string
  /** Text of the row; "-1" for an empty one. */
  number: string
}

export interface WheelPickerItemProps {
  item: WheelRow
  /** The row that the wheel has selected. */
  selectItem?: WheelRow
  scrollEanabled?: boolean
  /** Name of the event that tells the rows which one is selected now. */
  pickerEventEmitNum: string
  /** Tints the background of the selected row. */
  userItemBg?: boolean
  selectItemStyle?: TextStyle
  unSelectItemStyle?: TextStyle
  itemComponentHeight: number
  /** A style that sets the row's width. */
  pickerWidth?: ViewStyle
}

type Look = readonly [row: ViewStyle, text: TextStyle]

const faint = 'rgba(255,255,255,0.1)'
const selectedLook = ({ userItemBg, selectItemStyle }: WheelPickerItemProps): Look => [
  { backgroundColor: userItemBg ? 'rgba(67,165,245,0.1)' : 'transparent', ...selectItemStyle },
  { fontSize: Size(50), color: '#42a5f5', ...selectItemStyle },
]
const plainLook = ({ unSelectItemStyle }: WheelPickerItemProps): Look => [
  { backgroundColor: faint, ...unSelectItemStyle },
  { fontSize: Size(42), color: '#969696', ...unSelectItemStyle },
]
/** The look of all rows of a wheel that can't be turned. */
const stillLook = (): Look => [
  { backgroundColor: faint },
  { fontSize: Size(42), color: '#c8c8c8', fontWeight: 'normal' },
]

/**
 * One row of a wheel. It changes its look without a render when the wheel selects another row. Its text follows the
 * direction of the language, though the wheel itself isn't mirrored.
 */
export const WheelPickerItem = memo(function WheelPickerItem(props: WheelPickerItemProps) {
  const { item, selectItem, scrollEanabled = true, pickerEventEmitNum, itemComponentHeight, pickerWidth } = props
  const view = useRef<View>(null)
  const text = useRef<Text>(null)
  const selected = useRef<boolean>(undefined)

  const applyLook = ([rowLook, textLook]: Look) => {
    restyle(view.current, rowLook)
    restyle(text.current, textLook)
  }
  const select = (isSelected: boolean) => {
    if (isSelected === selected.current) return
    selected.current = isSelected
    applyLook(isSelected ? selectedLook(props) : plainLook(props))
  }
  useLayoutEffect(() => {
    selected.current = undefined
    if (!scrollEanabled) applyLook(stillLook())
    else select(selectItem?.key === item.key && selectItem.number !== '-1')
  })
  useEffect(() => {
    const subscription = AppEventEmitter.addListener(
      pickerEventEmitNum,
      ({ key }: { key: string }) => scrollEanabled && select(key === item.key),
    )
    return () => AppEventEmitter.removeEvent(subscription)
  })
  return (
    <View ref={view} style={[styles.row, { height: itemComponentHeight }, pickerWidth]}>
      <Text
        ref={text}
        numberOfLines={1}
        maxFontSizeMultiplier={maxFontScale} // else the month of a date would be cut
        style={[styles.text, { writingDirection: I18n.isRTL() ? 'rtl' : 'ltr' }]}
      >
        {item.number === '-1' ? null : item.number}
      </Text>
    </View>
  )
}, compareStructural)

const styles = StyleSheet.create({
  row: { alignItems: 'center', justifyContent: 'center' },
  text: { fontVariant: ['tabular-nums'] },
})
