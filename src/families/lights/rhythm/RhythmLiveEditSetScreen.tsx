import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { createStyles } from '../../../core/look/createStyles'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { DangerButton, MainButton } from '../../../ui/page/Buttons'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { DarkPage } from './DarkPage'
import type { RhythmGroup } from './RhythmHttp'

export interface EditSetParams {
  /** Absent for a new one. */
  rhythmSet?: RhythmGroup
  /** Answers whether it is done; then the page closes. */
  submitCallback(isDeleted: boolean, name: string): Promise<boolean>
}

const longestName = 50

/** The name of a group of lights, and its end. */
export default function RhythmLiveEditSetScreen({ navigation, route }: ScreenProps<'RhythmLiveEditSetScreen'>) {
  const { rhythmSet, submitCallback } = route.params
  const { name: before = '' } = rhythmSet ?? {}
  const [name, setName] = useState(before)
  const submit = async (isDeleted: boolean) => {
    if (await submitCallback(isDeleted, name.trim())) navigation.pop()
  }
  const save = () => (name.trim() ? void submit(false) : ToastUtil.showToast(I18n.t('CONTENT_CANT_EMPTY')))
  const remove = async () => {
    const isSure = await DialogUtil.askWarnDialog({
      title: I18n.t('RHYTHM_DELETE_GROUP', { name: before }),
      desc: I18n.t('RHYTHM_DELETE_GROUP_NOTE'),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('DELETE'),
      isDanger: true,
      customColorScheme: 'dark',
    })
    if (isSure) await submit(true)
  }
  return (
    <DarkPage
      navigation={navigation}
      title={I18n.t(rhythmSet ? 'RHYTHM_EDIT_NAME' : 'RHYTHM_ADD_GROUP_TITLE')}
      isChanged={name !== before}
      bottom={<MainButton name={I18n.t('SAVE')} onPress={save} />}
    >
      <QXTextInput
        autoFocus
        maxLength={longestName}
        placeholder={I18n.t('RHYTHM_EDIT_NAME')}
        value={name}
        onChangeText={setName}
        onSubmitEditing={save}
        returnKeyType="done"
        wrapStyle={setStyles.use().field}
      />
      {rhythmSet && <DangerButton name={I18n.t('DELETE')} onPress={() => void remove()} />}
    </DarkPage>
  )
}

const setStyles = createStyles(() => ({ field: { borderRadius: radius.card } }))
