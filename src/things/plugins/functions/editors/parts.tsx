import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { pale } from '../../../../core/look/surfaces'
import { ChoiceBar } from '../../../../ui/page/ChoiceBar'
import { pickerStyles } from '../../../kits/pickers/PickerCard'
import { QXText } from '../../../../ui/text/QXText'
import { Row } from '../../../../ui/page/Row'

interface CardProps {
  name: string
  /** Can't be used, because of another choice. */
  forbidden?: boolean
  /** With `onToggle` the function can be left out of the scene. */
  on?: boolean
  onToggle?(next: boolean): void
  children?: ReactNode
}

/** The frame of a function's editor. Without `on` the content is hidden; while `forbidden` it can't be used. */
export function FunctionCard({ name, forbidden = false, on = true, onToggle, children }: CardProps) {
  const styles = partStyles.use()
  return (
    <View style={pickerStyles.use().frame}>
      <View style={forbidden && styles.dim}>
        {onToggle ? (
          <Row name={name} on={on && !forbidden} disabled={forbidden} onToggle={onToggle} />
        ) : (
          <QXText role="row" numberOfLines={2} style={styles.title}>
            {name}
          </QXText>
        )}
      </View>
      {children && on && (
        <View aria-disabled={forbidden} style={[styles.content, forbidden && [styles.dim, styles.off]]}>
          {children}
        </View>
      )}
    </View>
  )
}

/** A value that the user can choose: `key` is sent to the device, `text` is shown. */
export interface Option {
  key: unknown
  text: string
}
interface ChoicesProps {
  name: string
  options: readonly Option[]
  value: unknown
  onPress(option: Option): void
}
const maxBarLength = 24

/** Options to choose from: side by side if they are few and short, otherwise in a list. */
export function Choices({ name, options, value, onPress }: ChoicesProps) {
  const styles = partStyles.use()
  const chosen = options.findIndex(({ key }) => key === value)
  if (options.length <= 4 && options.map(({ text }) => text).join('').length <= maxBarLength)
    return (
      <ChoiceBar
        label={name}
        value={chosen}
        choices={options.map(({ text }, index) => ({ value: index, text }))}
        onPress={(index) => onPress(options[index]!)}
      />
    )
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={name} style={styles.list}>
      {options.map((option, index) => (
        <Row
          key={option.text}
          name={option.text}
          accessibilityLabel={`${name}, ${option.text}`}
          picked={index === chosen}
          onPress={() => onPress(option)}
        />
      ))}
    </View>
  )
}

const partStyles = createStyles(() => ({
  title: { paddingTop: HorizontalSize(28), paddingHorizontal: HorizontalSize(30) },
  content: { gap: HorizontalSize(24), padding: HorizontalSize(28) },
  dim: pale,
  off: { pointerEvents: 'none' },
  list: { marginHorizontal: -HorizontalSize(28), marginVertical: -HorizontalSize(16) },
}))
