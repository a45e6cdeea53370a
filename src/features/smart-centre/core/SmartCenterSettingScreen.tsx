import { observer } from 'mobx-react-lite'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { mergeOrder } from '../../../things/changes/mergeEdits'
import { useHeader } from '../../../ui/page/Page'
import { modulesOfHome } from './homeRecord'
import { getIconByKey, getNameByKey, ownersOnly } from './modules'
import type { ModulePlace } from './smartCenterStore'
import { ShownPage } from './ShownPage'

const isNotForGuests = ({ id }: ModulePlace): boolean => homeStore.isCurrentHomeMember() && ownersOnly.includes(id)

/** Makes these the shown ones, in this order; what isn't on the page stays as and where it is. */
function arrange(all: readonly ModulePlace[], shown: readonly ModulePlace[]): ModulePlace[] {
  const here = all.filter((one) => !isNotForGuests(one))
  const isShown = ({ id }: ModulePlace) => shown.some((one) => one.id === id)
  const order = [...shown, ...here.filter((one) => !isShown(one))].map(({ id }) => id)
  const ids = mergeOrder(
    all.map(({ id }) => id),
    order,
  )
  return ids.map((id) => {
    const before = all.find((one) => one.id === id)!
    return isNotForGuests(before) ? before : { id, hidden: !isShown(before) }
  })
}

function PlainHeader({ navigation, title }: { navigation: ScreenNavigation; title: string }) {
  useHeader(navigation, title)
  return null
}

/** Which modules the tab shows, and in which order. */
export default observer(function SmartCenterSettingScreen({ navigation }: ScreenProps<'SmartCenterSettingScreen'>) {
  const title = I18n.t('SMART_CENTER_SETTING_TITLE')
  return (
    <ShownPage
      navigation={navigation}
      title={title}
      header={<PlainHeader navigation={navigation} title={title} />}
      open={modulesOfHome}
      editText={I18n.t('SMART_CENTER_SETTING_EDIT')}
      divide={(modules) => {
        const here = modules.filter((one) => !isNotForGuests(one))
        return { shown: here.filter(({ hidden }) => !hidden), hidden: here.filter(({ hidden }) => hidden) }
      }}
      arrange={arrange}
      tell={({ id }) => ({ id, name: I18n.t(getNameByKey(id)), icon: getIconByKey(id) })}
      parts={{
        shown: { title: I18n.t('SMART_CENTER_SHOWN'), empty: I18n.t('SMART_CENTER_NONE_SHOWN') },
        hidden: { title: I18n.t('SMART_CENTER_HIDDEN'), empty: I18n.t('SMART_CENTER_NONE_HIDDEN') },
      }}
    />
  )
})
