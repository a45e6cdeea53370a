import { type ReactNode, useCallback, useState } from 'react'
import { Text, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'

const sectionStyles = createStyles((colors) => ({
  section: { gap: VerticalSize(24), paddingBottom: VerticalSize(56) },
  title: { ...typeStyle('note'), color: colors.descColor, fontWeight: '600' },
  calls: { padding: Size(24), borderRadius: radius.field, backgroundColor: colors.inputColor },
  line: { ...typeStyle('small'), color: colors.descColor },
}))

/** A titled part of a gallery page, which shows one component or one of its states. */
export function Section({ title, children }: { title: string; children: ReactNode }) {
  const styles = sectionStyles.use()
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {children}
    </View>
  )
}

const maxCalls = 5
const toText = (value: unknown): string =>
  typeof value === 'function' ? 'ƒ' : typeof value === 'object' ? JSON.stringify(value) : String(value)

/** Creates a callback that lists its calls on the gallery page, under this name. */
export type RecordCalls = (name: string) => (...values: unknown[]) => void

/**
 * Records what the components of a page report: `onPress={record('onPress')}` writes a line with the arguments, `<Calls
 * lines={lines} />` shows the latest ones.
 */
export function useCalls(): [lines: string[], record: RecordCalls] {
  const [lines, setLines] = useState<string[]>([])
  const record = useCallback(
    (name: string) =>
      (...values: unknown[]) =>
        setLines((old) =>
          [
            `${name}(${values
              .filter((value) => !isEvent(value))
              .map(toText)
              .join(', ')})`,
            ...old,
          ].slice(0, maxCalls),
        ),
    [],
  )
  return [lines, record]
}

/** Whether a value is a touch event. Events aren't written down, as they refer to themselves. */
const isEvent = (value: unknown): boolean => typeof value === 'object' && value !== null && 'nativeEvent' in value

export function Calls({ lines }: { lines: readonly string[] }) {
  const styles = sectionStyles.use()
  return (
    <View style={styles.calls} accessibilityLiveRegion="polite">
      {(lines.length ? lines : ['–']).map((line, index) => (
        <Text key={index} style={styles.line} numberOfLines={1}>
          {line}
        </Text>
      ))}
    </View>
  )
}
