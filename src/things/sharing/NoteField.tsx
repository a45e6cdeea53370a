import type { ComponentProps } from 'react'
import { createStyles } from '../../core/look/createStyles'
import { VerticalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { QXTextInput } from '../../ui/rows/QXTextInput'

/** A text field for the note that an owner keeps about a person with whom devices or a home are shared. */
export function NoteField(props: Pick<ComponentProps<typeof QXTextInput>, 'value' | 'onChangeText'>) {
  const styles = noteStyles.use()
  return (
    <QXTextInput
      multiline
      numberOfLines={3}
      maxLength={200}
      accessibilityLabel={I18n.t('PLEASE_INPUT_SHARE_COMMENT')}
      placeholder={I18n.t('PLEASE_INPUT_SHARE_COMMENT')}
      wrapStyle={styles.field}
      style={styles.text}
      {...props}
    />
  )
}

const noteStyles = createStyles(() => ({
  field: { alignItems: 'flex-start', paddingVertical: VerticalSize(24) },
  text: { minHeight: VerticalSize(130), textAlignVertical: 'top' },
}))
