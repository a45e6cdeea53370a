import { I18n } from '../../core/texts/I18n'
import { Card, ValueRow } from './parts'
import { type EditorVariant, TimerEditor } from './TimerEditor'

/** One row for the action, and one for the channel where there are several. */
export const renderActionRows: EditorVariant['renderActions'] = (editor) => {
  const { timer, thing } = editor
  return (
    <Card>
      <ValueRow
        name={I18n.t('OPERATION_ACTION')}
        value={timer.timerScreenDesc(thing)}
        onPress={() => editor.chooseOperation()}
      />
      {editor.hasOutlet() && (
        <ValueRow
          name={I18n.t('channel').trim()}
          value={editor.getChannelName(timer.operation.outlet ?? 0)}
          onPress={() => editor.chooseOutlet()}
        />
      )}
    </Card>
  )
}

/** Edits a timer of `TimerListScreen`. */
export default class DeviceTimerScreen extends TimerEditor {
  readonly variant: EditorVariant = { isOlder: true, renderActions: renderActionRows }
}
