/*
 * Shows a menu of the kinds of times that can be shifted, each with the number of times found, and
 * opens the selection page with the chosen kind. The rows for scenes appear only if the user may
 * change the home, and the scenes are loaded under the same condition. Nothing is kept here: each
 * rendering counts the items anew from the stores.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { mayChangeHome } from '../../../things/model/homeRights'
import { wholeHome } from '../../../things/model/wholeHome'
import { ensureScenes } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { CalendarClock, Hourglass, Timer } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { getShiftItems, type ShiftKind, TIMER_TYPE } from './ShiftItem'

/** Lets the user choose which kind of times to shift: timers, starts of scenes, or their active hours. */
export default observer(function TimerShiftKindScreen({ navigation }: ScreenProps<'TimerShiftKindScreen'>) {
  useHeader(navigation, I18n.t('TIMER_SHIFT'))
  useEffect(() => {
    if (mayChangeHome()) ensureScenes().catch((error: unknown) => HttpErrorCodes.interceptorWithV2(error))
  }, [])
  const renderRow = (timerType: ShiftKind, name: string, icon: typeof Timer) => {
    // A count taken before loading has ended could be too low, so "…" stands in its place. Timers
    // need the whole home, the two scene kinds a finished scene request. The row can be pressed
    // all the same, as the selection page does its own waiting.
    const isKnown = timerType === TIMER_TYPE.DEVICE ? wholeHome() : SceneStore.isFinishRequest
    return (
      <Row
        key={timerType}
        icon={icon}
        name={name}
        value={isKnown ? getShiftItems(timerType).length : '…'}
        onPress={() => navigation.navigate('TimerShiftSelectScreen', { timerType })}
      />
    )
  }
  return (
    <Page>
      <Group note={I18n.t('TIMER_SHIFT_NOTE')}>
        {renderRow(TIMER_TYPE.DEVICE, I18n.t('TIMER_SHIFT_DEVICES'), Timer)}
        {mayChangeHome() && renderRow(TIMER_TYPE.SCENE, I18n.t('TIMER_SHIFT_SCENES'), CalendarClock)}
        {mayChangeHome() && renderRow(TIMER_TYPE.SCENE_RANGE, I18n.t('TIMER_SHIFT_RANGES'), Hourglass)}
      </Group>
    </Page>
  )
})
