/*
 * Renders the rows with which a user edits a cycle, all working on one shared `CycleDraft`. The
 * components are observers, so a change made by one row or by an opened page shows up in the
 * others that read it. Pages opened from here get callbacks in their route params and hand their
 * results back through these into the draft. Nothing here stores the timer; that is left to the
 * draft's `save`. The draft counts spans in minutes while the span helpers take seconds, hence the
 * factor 60 at each crossing.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { writeLength, writeMoment } from '../../core/util/words'
import { ChoiceBar } from '../../ui/page/ChoiceBar'
import type { DateTimeInfo } from '../../things/timers/DateTimeInfo'
import type { Operation } from '../../things/timers/DeviceTimer'
import { createSpanInfo, getSpanParams, readSpan } from '../../things/timers/spans'
import { DurationOperationType, DurationType, OperationType } from '../../things/timers/timerTypes'
import { ArrowUpDown } from '../../ui/icons'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { setInfoTime } from '../../ui/pickers/timeInfo'
import { mayChangeTimers } from './actions'
import { chooseChannel, getChannelName, getLockNote } from './channels'
import type { CycleDraft } from './CycleDraft'
import { ActionEditor, TimeWheels } from './parts'

const { RepeatOperation, StartOperation, EndOperation } = DurationOperationType

export interface CycleProps {
  draft: CycleDraft
  navigation: ScreenNavigation
}

/** The two kinds of cycles: one repeats an action, the other alternates between two. */
export const kinds = [
  { value: DurationType.Repeat, text: 'REPEAT' },
  { value: DurationType.Alternately, text: 'DEVICE_TIMER_METHOD_EXCHANGE' },
] as const
/** Chooses between repeating one action and alternating two. */
export const CycleKind = observer(({ draft }: { draft: CycleDraft }) => (
  <ChoiceBar<DurationType>
    label={I18n.t('DEVICE_TIMER_METHOD_TITLE')}
    choices={kinds.map(({ value, text }) => ({ value, text: I18n.t(text) }))}
    value={draft.kind}
    onPress={(kind) => draft.setKind(kind)}
  />
))

/** The repeated action, and how often it runs. */
export const RepeatGroups = observer(function RepeatGroups({
  draft,
  navigation,
  ownPage,
}: CycleProps & {
  /** The route of the device type's own page for choosing the action, if it has one. */
  ownPage?: string
}) {
  const { timer, thing, period } = draft
  const operation = draft.operations[RepeatOperation]
  // A period of 30 minutes goes in as 1800 seconds.
  const { navigateValue, hourSum } = getSpanParams(period * 60)
  // Starts from the current period, lets the wheel text overwrite the time in that info, and reads
  // it back: 5400 seconds become a period of 90. A result of 0 is accepted here and refused only
  // when the draft is saved.
  const turn = (text: string) => {
    const info = createSpanInfo(period * 60)
    setInfoTime(info, text)
    draft.period = readSpan(info) / 60
  }
  // The `!` holds because only the row rendered when `ownPage` is set calls this.
  const openOwnPage = () =>
    navigation.navigate(ownPage!, {
      timer,
      operation,
      deviceEntity: thing,
      index: RepeatOperation,
      // Results for another role are ignored, so this page can't overwrite the alternating
      // actions.
      operationListCallback(next: Operation, index: DurationOperationType) {
        if (index === RepeatOperation) draft.setOperation(next, index)
      },
    })
  return (
    <>
      <TimeWheels
        title={I18n.t('TIMER_EVERY_TITLE')}
        value={navigateValue}
        hourSum={hourSum}
        haveSec={false}
        hourStr={I18n.t('HOUR')}
        minuteStr={I18n.t('MINUTE')}
        onChange={turn}
      />
      {ownPage ? (
        <Group>
          <Row
            name={I18n.t('OPERATION_ACTION')}
            value={draft.describe(RepeatOperation) || I18n.t('CHOOSE_ACTION')}
            onPress={openOwnPage}
          />
        </Group>
      ) : (
        <ActionEditor thing={thing} timer={timer} operation={operation} />
      )}
    </>
  )
})

/**
 * Ties each alternating role to the draft field with its length, so that one function can render
 * and edit both rows.
 */
const spans = { [StartOperation]: 'startSpan', [EndOperation]: 'endSpan' } as const

/** The two alternating actions, each with its length. */
export const AlternateGroup = observer(function AlternateGroup({ draft, navigation }: CycleProps) {
  const renderAction = (role: keyof typeof spans) => {
    const span = spans[role]
    const edit = () =>
      navigation.navigate('TimeAndOperationPickerScreen', {
        ...getSpanParams(draft[span] * 60),
        title: draft.describe(role),
        timer: draft.timer,
        operation: draft.operations[role],
        deviceEntity: draft.thing,
        index: role,
        isStartDo: false,
        // `picker` is the navigation of the opened page, so going back closes that page and not
        // this one. The length and the action are stored first; 2700 seconds, for example, become
        // 45 minutes in the span of this role.
        onSubmitTime(operation: Operation, info: DateTimeInfo, picker: ScreenNavigation) {
          draft[span] = readSpan(info) / 60
          draft.setOperation(operation, role)
          picker.goBack()
        },
      })
    return (
      <Row
        name={draft.describe(role) || I18n.t('CHOOSE_ACTION')}
        value={writeLength(draft[span] * 60)}
        onPress={edit}
      />
    )
  }
  return (
    <Group>
      {renderAction(StartOperation)}
      {renderAction(EndOperation)}
      <Row icon={ArrowUpDown} name={I18n.t('TIMER_SWAP')} onPress={() => draft.swapActions()} arrow={false} />
    </Group>
  )
})

interface OptionsProps extends CycleProps {
  restOutlets: readonly number[]
  /** Uses the channel names in the operation, see `createCycleEditor`. */
  hasOther: boolean
}
/** The start, the channel if there are several, and whether the cycle runs. */
export const CycleOptions = observer(function CycleOptions({ draft, navigation, restOutlets, hasOther }: OptionsProps) {
  const { thing, outlet, kind, start } = draft
  const operation = draft.operations[RepeatOperation]
  // Without `hasOther` the names are looked up without an operation, both for the row and for the
  // chooser.
  const names = hasOther ? operation : undefined
  const chooseStart = () =>
    navigation.navigate('DurationTimerStartTimerScreen', {
      type: kind,
      date: new Date(start),
      checkPastTime: true,
      // The page gets a copy of the date, so changing it there can't alter the draft. The draft
      // must receive a new `Date`: it is observed by reference, and `apply` compares it by
      // reference with the opened one to tell whether the start was chosen anew.
      _startTimeCallback: (date: Date) => (draft.start = date),
    })
  const chooseOutlet = async () => {
    // The set drops the cycle's own channel if it is in `restOutlets` too, and the comparison
    // sorts by number, not as text. With channel 2 and the rest 3 and 0, the list is 0, 2, 3.
    const own = [...new Set([outlet, ...restOutlets])].sort((a, b) => a - b) // its own channel is offered too
    const chosen = await chooseChannel(thing, names, own, outlet)
    // Compares with `undefined` because channel 0 is a valid choice that a plain truth test would
    // drop.
    if (chosen !== undefined) draft.setOutlet(chosen)
  }
  // The channel row appears if `hasOther` is set or the device size is above 1. A new cycle can
  // always be switched on or off here, an existing one only if `mayChangeTimers` allows toggling.
  // The switch changes just the draft, as 1 or 0.
  return (
    <Group note={getLockNote(thing)}>
      <Row name={I18n.t('TIMER_START_TIME')} value={writeMoment(dayjs(start))} onPress={chooseStart} />
      {(hasOther || thing.template.device.size > 1) && (
        <Row
          name={I18n.t('channel')}
          value={getChannelName(thing, names, outlet)}
          onPress={() => void chooseOutlet()}
        />
      )}
      {(!draft.isEdit || mayChangeTimers(thing, OperationType.Toggle)) && (
        <Row
          name={I18n.t('TIMER_ENABLE')}
          on={draft.enabled}
          onToggle={(isOn) => void (draft.enabled = isOn ? 1 : 0)}
        />
      )}
    </Group>
  )
})
