/*
 * Derives the whole page from one value, whether the device is online. There is nothing to
 * operate, so it takes no navigation and passes no bar.
 */
import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { Rings } from '../../../ui/drawings/Rings'

/** The page of a repeater, which only shows whether it works. */
export default detailScreen(function RepeaterDetail({ thing }) {
  const { highLightTextColor: color, cardLitBackgroundColor, veilColor } = getThemeColor(useQXColorScheme())
  // Online, the rings move in the lit colour and both texts show. Offline, the rings stand still
  // in `veilColor`, the drawing is off, and `word` and `note` are false.
  const isWorking = DeviceHelper.isOnline(thing)
  return (
    <DetailPage
      glow={null}
      hero={
        <Rings color={color} tint={isWorking ? cardLitBackgroundColor : veilColor} isMoving={isWorking}>
          <DeviceDrawing thing={thing} isOn={isWorking} size={170} iconSize={170} />
        </Rings>
      }
      word={isWorking && I18n.t('REPEATER_WORKING')}
      note={isWorking && I18n.t('REPEATER_NOTE')}
    />
  )
})
