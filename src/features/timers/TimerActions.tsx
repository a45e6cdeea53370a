import { observer } from 'mobx-react-lite'
import { I18n } from '../../core/texts/I18n'
import { getTimerWord, stay } from '../../things/kits/channelSwitch/MultiChannelTimerOperation'
import { ChoiceRow } from '../../things/kits/pickers/ChoiceRow'
import { getLockedChannels } from '../../things/model/Thing'
import type { Operation } from '../../things/timers/DeviceTimer'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { chooseChannel, getChannelName } from './channels'
import type { TimerActionsProps } from './createTimerEditor'
import { ActionEditor } from './parts'
import type { TimerDraft } from './TimerDraft'

/** Some devices say by their state whether a timer chooses a channel. */
export const hasOutlet = ({ timer, thing }: TimerDraft): boolean =>
  Boolean(timer.timerTemplate.outletAble || thing.protocol.showMultipleChannelTimer?.())

async function chooseOutlet(draft: TimerDraft): Promise<void> {
  const { thing, timer } = draft
  const { operation } = timer
  const locked = getLockedChannels(thing)
  const free = thing.timerData.getOutletIndexs().filter((one) => !locked.includes(one))
  const outlet = await chooseChannel(thing, operation, free, operation?.outlet ?? 0)
  if (outlet === undefined || !operation) return
  operation.outlet = outlet
  draft.setOperation()
}

/** The action and, where there are several, its channel. Some families edit the action on a page of their own. */
export const ActionAndChannel = observer(function ActionAndChannel({ draft, navigation }: TimerActionsProps) {
  const { timer, thing } = draft
  const { operation, timerTemplate } = timer
  const ownPage = timerTemplate.CustomOperationListScreen
  void draft.changes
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
        <ActionEditor thing={thing} timer={timer} operation={operation} />
      )}
      {hasOutlet(draft) && thing.timerData.getOutletIndexs().length > 1 && (
        <Group>
          <Row
            name={I18n.t('channel')}
            value={getChannelName(thing, operation, operation?.outlet ?? 0)}
            onPress={() => void chooseOutlet(draft)}
          />
        </Group>
      )}
    </>
  )
})

/** One timer for several channels: a row for each that isn't locked. */
export const ChannelActions = observer(function ChannelActions({ draft }: TimerActionsProps) {
  const { timer, thing } = draft
  const { operation, timerTemplate } = timer
  const entries = operation?.switches ?? []
  const isSingle = entries.length === 1 && entries[0]!.outlet === 0
  const locked = getLockedChannels(thing)
  const { otherOperationComponent: Other } = timerTemplate
  const words = isSingle && !timerTemplate.singleSupportKeep ? ['on', 'off'] : ['on', 'off', stay]
  const choices = words.map((value) => ({ value, text: getTimerWord(value) }))
  void draft.changes
  return (
    <>
      <Group>
        {entries
          .filter(({ outlet }) => !locked.includes(outlet))
          .map((entry) => (
            <ChoiceRow
              key={entry.outlet}
              name={isSingle ? I18n.t('OPERATION_ACTION') : getChannelName(thing, operation, entry.outlet)}
              choices={choices}
              value={entry.switch}
              onPress={(word) => {
                entry.switch = word
                draft.setOperation()
              }}
            />
          ))}
      </Group>
      {Other && operation && <Other operation={operation} submitCallback={() => draft.setOperation()} />}
    </>
  )
})
