import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import type { Operation } from '../../things/timers/DeviceTimer'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { chooseChannel, getChannelName, getLockNote } from './channels'
import { ActionEditor } from './parts'
import type { TimerDraft } from './TimerDraft'

interface Props {
  draft: TimerDraft
  navigation: ScreenNavigation
}

/** Whether the user chooses the timer's channel. For some devices that depends on their state. */
const choosesOutlet = ({ timer, thing }: TimerDraft): boolean =>
  Boolean(timer.timerTemplate.outletAble || thing.protocol.showMultipleChannelTimer?.()) &&
  timer.operation?.outlet !== undefined &&
  thing.timerData.getOutletIndexs().length > 1

/** The row for the channel that the timer switches. */
function OutletRow({ draft }: Pick<Props, 'draft'>) {
  const { thing, timer } = draft
  const { operation } = timer
  const outlet = operation!.outlet!
  const choose = async () => {
    const chosen = await chooseChannel(thing, operation, thing.timerData.getFreeOutlets(), outlet)
    if (chosen !== undefined) draft.setOutlet(chosen)
  }
  return (
    <Group note={getLockNote(thing)}>
      <Row name={I18n.t('channel')} value={getChannelName(thing, operation, outlet)} onPress={() => void choose()} />
    </Group>
  )
}

/** The part of a timer's editor for the action and the channel. Some device types have a page of their own for the action. */
export const TimerActions = observer(function TimerActions({ draft, navigation }: Props) {
  const { timer, thing } = draft
  const { operation, timerTemplate } = timer
  const ownPage = timerTemplate.CustomOperationListScreen
  draft.follow()
  const openOwnPage = () =>
    navigation.navigate(ownPage!, {
      timer,
      operation,
      deviceEntity: thing,
      operationListCallback: (next: Operation) => draft.setOperation(next),
    })
  return (
    <>
      {ownPage ? (
        <Group>
          <Row name={I18n.t('OPERATION_ACTION')} value={timer.timerScreenDesc(thing)} onPress={openOwnPage} />
        </Group>
      ) : (
        <ActionEditor key={operation?.outlet} thing={thing} timer={timer} operation={operation} />
      )}
      {choosesOutlet(draft) && <OutletRow draft={draft} />}
    </>
  )
})
