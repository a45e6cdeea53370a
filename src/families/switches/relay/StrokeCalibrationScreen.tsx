/*
 * Starts a calibration and waits for its end. `awaitCalibration` listens first, then the command
 * is sent, and `onEnd` reports the result. The page closes after a success and stays open after a
 * timeout, so that the user can try again.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { Blinds } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { closePage } from '../../../ui/page/leaving'
import { Page, useHeader } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { awaitCalibration } from './calibrate'

const lan = mdnsPath.LAN_CALIBRATION

/** Calibration: the motor moves all the way once to learn its range. */
export default observer(function StrokeCalibrationScreen({
  navigation,
  route,
}: ScreenProps<'StrokeCalibrationScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const [isRunning, setRunning] = useState(false)
  // Holds what ends the current wait. A ref, as changing it needs no new render.
  const stop = useRef<() => void>(undefined)
  // Leaving the page ends the wait, so no toast or closing comes from a page that is gone.
  useEffect(() => () => stop.current?.(), [])
  useHeader(navigation, I18n.t('STROKE_CALIBRATION'))

  const onEnd = (isDone: boolean) => {
    setRunning(false)
    toast(isDone ? 'STROKE_CALIBRATED' : 'STROKE_CALIBRATION_LATE', { name: thing.name })
    if (isDone) closePage(navigation)
  }
  const startCalibration = async () => {
    setRunning(true)
    // A failed command leaves its wait running. Without this, a second start would have two waits
    // that both report.
    stop.current?.()
    // The callback reads this when the wait ends, not when it is set up. After a failed command a
    // timeout stays silent, as (false || !true) is false, while a success is still reported.
    let hasFailed = false
    // before sending, as a short way is measured quickly
    stop.current = awaitCalibration(thing, (isDone) => (isDone || !hasFailed) && onEnd(isDone))
    hasFailed = !(await sendSetting(thing, { calibration: 1 }, { ...quietOptions, lan }))
    if (hasFailed) setRunning(false) // a motor that answers late still reports the end
  }
  return (
    <Page bottom={<MainButton name={I18n.t('STROKE_CALIBRATION_START')} busy={isRunning} onPress={startCalibration} />}>
      <EmptyState
        icon={Blinds}
        title={I18n.t(isRunning ? 'STROKE_CALIBRATION_RUNS' : 'STROKE_CALIBRATION_READY')}
        desc={I18n.t('STROKE_CALIBRATION_NOTE')}
      />
    </Page>
  )
})
