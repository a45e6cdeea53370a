import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { QXText } from '../../../ui/text/QXText'

/** Explains why the page doesn't show the fan's state. */
export const SilentNote = () => (
  <QXText role="note" style={{ textAlign: 'center', maxWidth: HorizontalSize(600) }}>
    {I18n.t('FAN_ONLY_LISTENS')}
  </QXText>
)
