import { createTimerEditor, type TimerActionsProps } from './createTimerEditor'
import { ActionAndChannel, ChannelActions, hasOutlet } from './TimerActions'

function TimerActions(props: TimerActionsProps) {
  if (hasOutlet(props.draft)) return <ActionAndChannel {...props} />
  return props.draft.timer.timerTemplate.mulOutletAble ? <ChannelActions {...props} /> : null
}

/** Edits a timer of `NewTimerListScreen`. */
export default createTimerEditor(false, TimerActions)
