import type { IObservableValue } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Text, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { clamp } from '../sliders/steps'
import type { DrawingProps } from './drawings'
import { bubbleLines } from './scales'

interface Props extends DrawingProps {
  index: IObservableValue<number | undefined>
}

/** A line through the touched label, dots on its values and a bubble that names them; alone renders under the finger. */
export const Touched = observer(function Touched({ index: touched, graph, style = {}, size, xAxis, plotted }: Props) {
  const styles = touchedStyles.use()
  const index = touched.get()
  const { x, y, series, frame } = plotted
  const left = index === undefined ? undefined : x(index)
  if (index === undefined || left === undefined || !graph?.content) return null

  const middle = left + x.bandwidth() / 2
  const values = series.map((all) => all[index] ?? null)
  const width = Math.max(graph.content.size?.[0] ?? 0, Size(240))
  const { color, bgColor } = style.contentStyle ?? {}
  return (
    <>
      <View style={[styles.line, { left: middle, top: frame.top, height: frame.bottom - frame.top }]} />
      {style.lineColor &&
        values.map(
          (value, place) =>
            value !== null && (
              <View
                key={place}
                style={[
                  styles.dot,
                  {
                    left: middle - 5,
                    top: y(value) - 5,
                    backgroundColor: style.lineColor![place] ?? style.lineColor![0],
                  },
                ]}
              />
            ),
        )}
      <View
        style={[
          styles.bubble,
          { width, left: clamp(middle - width / 2, 0, size[0] - width) },
          bgColor !== undefined && { backgroundColor: bgColor },
        ]}
      >
        {bubbleLines(graph.content.info, xAxis.filed ?? 'day', xAxis.labels[index] ?? '', values).map((line, place) => (
          <Text key={place} style={[styles.text, color !== undefined && { color }]}>
            {line}
          </Text>
        ))}
      </View>
    </>
  )
})

const touchedStyles = createStyles((colors) => ({
  line: { position: 'absolute', width: 1, opacity: 0.4, backgroundColor: colors.descColor },
  dot: {
    position: 'absolute',
    width: 10,
    height: 10,
    borderRadius: 5,
    borderWidth: 2,
    borderColor: colors.DialogBackColor,
  },
  bubble: {
    position: 'absolute',
    top: 0,
    paddingVertical: Size(12),
    paddingHorizontal: Size(16),
    borderRadius: radius.field,
    backgroundColor: colors.DialogBackColor,
    boxShadow: '0 2px 12px rgba(13, 19, 17, 0.16)',
  },
  text: { ...typeStyle('small'), color: colors.textColor },
}))
