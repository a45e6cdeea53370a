import { useMemo } from 'react'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { DangerButton } from '../../../ui/page/Buttons'
import EditNameScreen from '../../../ui/screens/EditNameScreen'
import type { RhythmGroup } from './RhythmHttp'

export interface EditSetParams {
  rhythmSet: RhythmGroup
  /** Answers whether it is done; then the page closes. */
  submitCallback(isDeleted: boolean, name: string): Promise<boolean>
}

/** The name of a group of lights, and its end. */
export default function RhythmLiveEditSetScreen({ navigation, route }: ScreenProps<'RhythmLiveEditSetScreen'>) {
  const { rhythmSet, submitCallback } = route.params
  const params = useMemo(() => {
    const { name } = rhythmSet
    const submit = async (isDeleted: boolean, next: string, page: ScreenNavigation) => {
      if (await submitCallback(isDeleted, next)) page.goBack()
    }
    const remove = async () => {
      const isSure = await DialogUtil.askWarnDialog({
        title: I18n.t('RHYTHM_DELETE_GROUP', { name }),
        desc: I18n.t('RHYTHM_DELETE_GROUP_NOTE'),
        cancelText: I18n.t('CANCEL'),
        confirmText: I18n.t('DELETE'),
        isDanger: true,
      })
      if (isSure) await submit(true, name, navigation)
    }
    return {
      defaultValue: name,
      maxLength: 50,
      bottomComponent: <DangerButton name={I18n.t('DELETE')} onPress={() => void remove()} />,
      navOptions: {
        centerText: I18n.t('RHYTHM_EDIT_NAME'),
        onRightComponentPress: (entered: { value: string; navigation: ScreenNavigation }) =>
          submit(false, entered.value.trim(), entered.navigation),
      },
    }
  }, [rhythmSet, submitCallback, navigation])
  return <EditNameScreen navigation={navigation} route={{ ...route, name: 'EditNameScreen', params }} />
}
