import { I18n } from '../../core/texts/I18n'
import { getLockedChannels } from '../../things/timers/TimerData'
import { renderActionRows } from './DeviceTimerScreen'
import { Card, ValueRow } from './parts'
import { type EditorVariant, TimerEditor } from './TimerEditor'

interface Entry {
  outlet: number
  switch: string
}

function chooseAction(editor: TimerEditor, entry: Entry, isSingle: boolean): void {
  const isPlain = isSingle && !editor.timer.timerTemplate.singleSupportKeep
  editor.navigation.navigate(isPlain ? 'ActionChooseOneScreen' : 'ActionChooseScreen', {
    title: isPlain ? I18n.t('TIMER_ACTION') : editor.getChannelName(entry.outlet),
    dafaultValue: entry.switch,
    _actionSelectCallBack(value: string) {
      entry.switch = value
      editor.updateTimerOpertion()
    },
  })
}

/** One timer for several channels: a row for each that isn't locked. */
function renderChannelRows(editor: TimerEditor) {
  const { timer, thing } = editor
  const { operation } = timer
  const entries = (operation.switches ?? []) as Entry[]
  const isSingle = entries.length === 1 && entries[0]!.outlet === 0
  const locked = getLockedChannels(thing)
  const { otherOperationComponent: Other } = timer.timerTemplate
  return (
    <>
      <Card>
        {entries
          .filter(({ outlet }) => !locked.includes(outlet))
          .map((entry) => (
            <ValueRow
              key={entry.outlet}
              name={isSingle ? I18n.t('OPERATION_ACTION') : editor.getChannelName(entry.outlet)}
              value={operation.getSwitchValue(entry.switch)}
              onPress={() => chooseAction(editor, entry, isSingle)}
            />
          ))}
      </Card>
      {Other && <Other operation={operation} submitCallback={() => timer.updateOpertion(operation, thing)} />}
    </>
  )
}

/** Edits a timer of `NewTimerListScreen`. */
export default class TimerEditScreen extends TimerEditor {
  readonly variant: EditorVariant = {
    isOlder: false,
    renderActions(editor) {
      if (editor.hasOutlet()) return renderActionRows(editor)
      return editor.timer.timerTemplate.mulOutletAble ? renderChannelRows(editor) : null
    },
  }
}
