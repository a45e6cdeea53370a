/*
 * Names a new group of lights, or renames or deletes an existing one. The page writes nothing
 * itself: it hands a delete flag and the trimmed name to the `submitCallback` from the route's
 * params, and closes once that gives true. A `rhythmSet` in the params decides between the two
 * uses: it sets the title, the starting name and whether there is a delete button.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { createStyles } from '../../../core/look/createStyles'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../ui/page/Buttons'
import { closePage } from '../../../ui/page/leaving'
import { useOnce } from '../../../ui/touch/useOnce'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'
import { DarkPage } from './DarkPage'
import type { RhythmGroup } from './RhythmHttp'

export interface EditSetParams {
  /** The group to rename or delete; undefined for a new one. */
  rhythmSet?: RhythmGroup
  /** Saves the name or deletes the group. The page closes if this returns true. */
  submitCallback(isDeleted: boolean, name: string): Promise<boolean>
}

const maxNameLength = 50

/** Names or deletes a group of lights. */
export default function RhythmLiveEditSetScreen({ navigation, route }: ScreenProps<'RhythmLiveEditSetScreen'>) {
  const { rhythmSet, submitCallback } = route.params
  // The name at the opening. The draft is compared with it, and the delete question shows it, not
  // the text typed since.
  const { name: before = '' } = rhythmSet ?? {}
  const [name, setName] = useState(before)
  const fault = useFault()
  const submit = async (isDeleted: boolean) => {
    // A false answer leaves the page and the typed name as they are, so the user can try again.
    if (await submitCallback(isDeleted, name.trim())) closePage(navigation)
  }
  // the header and the keyboard both save
  const [, save] = useOnce(() => (name.trim() ? submit(false) : fault.tell(I18n.t('CONTENT_CANT_EMPTY'))))
  const remove = async () => {
    const isSure = await askToDelete({
      title: I18n.t('RHYTHM_DELETE_GROUP', { name: before }),
      desc: I18n.t('RHYTHM_DELETE_GROUP_NOTE'),
      customColorScheme: 'dark',
    })
    // This skips the check for an empty name, so a group can be deleted while the field is blank.
    if (isSure) await submit(true)
  }
  return (
    <DarkPage
      navigation={navigation}
      title={I18n.t(rhythmSet ? 'RHYTHM_EDIT_NAME' : 'RHYTHM_ADD_GROUP_TITLE')}
      draft={{ isChanged: name !== before, canSave: !rhythmSet, save }}
    >
      <QXTextInput
        autoFocus
        fault={fault}
        maxLength={maxNameLength}
        placeholder={I18n.t('RHYTHM_EDIT_NAME')}
        value={name}
        onChangeText={setName}
        onSubmitEditing={() => void save()}
        returnKeyType="done"
        wrapStyle={setStyles.use().field}
      />
      {rhythmSet && <DangerButton name={I18n.t('DELETE')} onPress={() => void remove()} />}
    </DarkPage>
  )
}

const setStyles = createStyles(() => ({ field: { borderRadius: radius.card } }))
