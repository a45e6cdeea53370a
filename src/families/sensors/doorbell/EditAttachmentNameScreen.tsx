/*
 * Edits one accessory's entry in the thing's `subDevNames` tag through a draft. Typing changes the
 * draft, and saving trims the name and then writes the draft.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toRecord, toText } from '../../../core/util/outside'
import { useDraft } from '../../../things/changes/Draft'
import { tagOf } from '../../../things/changes/ofThing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useAccessory } from './useAccessory'

/** Changes the name of an accessory. If it is left empty, the accessory has its default name again. */
export default observer(function EditAttachmentNameScreen(props: ScreenProps<'EditAttachmentNameScreen'>) {
  const { navigation, route } = props
  const { key } = route.params.data
  const thing = useCurrentThing(route.params.thing, navigation)
  useAccessory(thing, route.params.data.key, navigation, route.key)
  const draft = useDraft(() => tagOf(thing, 'subDevNames', toRecord))
  const name = toText(draft.value[key])
  const save = () => {
    // Trimming waits until saving, because the input shows the draft: trimmed at each keystroke,
    // "Front " would lose its space before the next word could be typed. A name of spaces only
    // becomes an empty text, for which `DoorbellUtils.getName` falls back to kind and number.
    if (draft.isChanged) draft.edit({ [key]: name.trim() })
    return draft.save()
  }
  return (
    <Page {...{ navigation, draft, save }} title={route.params.title ?? I18n.t('CHANGE_NAME')}>
      <Group>
        <QXTextInput
          accessibilityLabel={I18n.t('ACCESSORY_NAME')}
          placeholder={I18n.t('ACCESSORY_NAME')}
          maxLength={30}
          value={name}
          onChangeText={(text) => draft.edit({ [key]: text })}
        />
      </Group>
    </Page>
  )
})
