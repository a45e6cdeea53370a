/*
 * Draws a touchable warning triangle and, on a press, measures where it stands in the window, so
 * that the popover with the explanation can be anchored to it. A ref links the two steps: the
 * touchable fills it, and the press handler reads it.
 */
import { useRef } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { TriangleAlert } from '../../../ui/icons'
import { Popover } from '../../../ui/overlays/Popover'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** A warning sign; a press on it explains why this curtain may go offline now and then. */
export function PowerWarning() {
  const { tipsTextColor } = getThemeColor(useQXColorScheme())
  const mark = useRef<View>(null)
  // Measured at each press, as the sign may have moved since it was drawn. While the ref is empty,
  // a press does nothing.
  const explain = () =>
    mark.current?.measureInWindow((x, y, width, height) =>
      Popover.show(
        { x, y, width, height },
        <View style={{ width: HorizontalSize(400) }}>
          <QXText role="body">{I18n.t('MAY_CAUSE_ABNORMAL_OFFLINE')}</QXText>
        </View>,
        { direction: 'down', align: 'end' },
      ),
    )
  return (
    <QXTouchableOpacity
      ref={mark}
      accessibilityLabel={I18n.t('CURTAIN_POWER_WARNING')}
      timeOutInterval={-1}
      style={{ minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' }}
      onPress={explain}
    >
      <TriangleAlert size={HorizontalSize(40)} color={tipsTextColor} />
    </QXTouchableOpacity>
  )
}
