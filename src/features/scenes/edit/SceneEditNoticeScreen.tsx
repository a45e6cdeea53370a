/*
 * Shows one text field with a counter and passes the text to the caller on "Save". The draft text
 * lives only in this page until then, so leaving without saving changes nothing in the scene. The
 * page never closes itself: editNoticeCallBack decides what follows.
 */
import { useState } from 'react'
import { TextInput, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { typeStyle } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { alignField } from '../../../ui/text/followLanguage'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'

/**
 * Limits the typing and is shown in the counter: 12 characters give "12/100".
 */
const maxLength = 100

/** Edits the text of a scene's notice. The page stays open until the text is accepted. */
export default function SceneEditNoticeScreen({ navigation, route }: ScreenProps<'SceneEditNoticeScreen'>) {
  const { defaultValue = '', isUpdate, editNoticeCallBack } = route.params
  const styles = noticeStyles.use()
  // The default is only the starting value; afterwards the field keeps what the user types.
  const [text, setText] = useState(defaultValue)
  // Spaces alone count as no text and bring up a message. Otherwise the text is passed on as
  // typed, with any spaces at its ends.
  const save = () => (text.trim() ? editNoticeCallBack(text) : toast('name_not'))
  // "Save" also takes a proposed text as it is, and asks for one that is missing
  const draft = { isChanged: text !== defaultValue, canSave: !isUpdate, save }
  return (
    <Page navigation={navigation} title={I18n.t('EDIT_NOTIFY')} draft={draft}>
      <Group>
        <View style={styles.field}>
          <TextInput
            autoFocus
            multiline
            accessibilityLabel={I18n.t('PLECSE_ENTER_CUSTOM_CONTENT')}
            placeholder={I18n.t('PLECSE_ENTER_CUSTOM_CONTENT')}
            placeholderTextColor={styles.hint.color}
            maxLength={maxLength}
            value={text}
            onChangeText={setText}
            style={[styles.input, alignField()]}
          />
          <QXText role="note" digits style={styles.count}>
            {`${text.length}/${maxLength}`}
          </QXText>
        </View>
      </Group>
    </Page>
  )
}

/**
 * The field around it gives the padding, so the input has none. Its minimum height leaves room for
 * several lines, and it starts at the top instead of the middle.
 */
const noticeStyles = createStyles((colors) => ({
  field: { padding: HorizontalSize(30), gap: VerticalSize(12) },
  input: {
    ...typeStyle('body'),
    minHeight: VerticalSize(220),
    padding: 0,
    color: colors.textColor,
    textAlignVertical: 'top',
    outlineWidth: 0,
  },
  hint: { color: colors.placeholderColor },
  count: { textAlign: 'right' },
}))
