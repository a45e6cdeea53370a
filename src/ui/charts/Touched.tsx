/*
 * Marks the touched place on a chart that is already drawn. The parent passes the observable
 * itself and not its number; the observer reads it here, so a new index renders this layer without
 * new props. Scales and series come ready in `plotted`, which must match the chart below.
 */
import type { IObservableValue } from 'mobx'
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import type { DrawingProps } from './drawings'

interface Props extends DrawingProps {
  index: IObservableValue<number | undefined>
}

/**
 * Draws a line through the touched label and dots on its values. Only this component renders while the finger moves.
 */
export const Touched = observer(function Touched({ index: touched, style = {}, plotted }: Props) {
  const styles = touchedStyles.use()
  const index = touched.get()
  const { x, y, series, frame } = plotted
  // Index 0 is a valid label, so the checks are for undefined; the band scale gives undefined for
  // an index outside its domain.
  const left = index === undefined ? undefined : x(index)
  if (index === undefined || left === undefined) return null

  const middle = left + x.bandwidth() / 2
  // A missing value becomes null and gets no dot; a value of 0 still gets one.
  const values = series.map((all) => all[index] ?? null)
  return (
    <>
      <View style={[styles.line, { left: middle, top: frame.top, height: frame.bottom - frame.top }]} />
      {values.map(
        (value, place) =>
          value !== null && (
            <View
              key={place}
              style={[
                styles.dot,
                {
                  left: middle - 5,
                  top: y(value) - 5,
                  backgroundColor: style.lineColor?.[place] ?? style.lineColor?.[0],
                },
              ]}
            />
          ),
      )}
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
}))
