import { useMemo } from 'react'
import type { ScreenNavigation, ScreenProps } from '../../core/module'
import { closePage } from '../../ui/page/leaving'
import EditNameScreen from '../../ui/screens/EditNameScreen'
import { maxNameLength } from '../../things/model/names'

/** Asks for a name. Stays open if the page that opened it can't save the name, so that the text isn't lost. */
export default function ModifyNameScreen({ navigation, route }: ScreenProps<'ModifyNameScreen'>) {
  const { name, title, onUserInputChange, isKept } = route.params
  const params = useMemo(() => {
    const save = async ({ value, navigation: page }: { value: string; navigation: ScreenNavigation }) => {
      const answer = onUserInputChange(value.trim())
      if (!(answer instanceof Promise) || (await answer) !== false) closePage(page)
    }
    return {
      defaultValue: name,
      placeholder: title,
      maxLength: maxNameLength,
      isKept,
      navOptions: { centerText: title, onRightComponentPress: save },
    }
  }, [name, title, onUserInputChange, isKept])
  return <EditNameScreen navigation={navigation} route={{ ...route, name: 'EditNameScreen', params }} />
}
