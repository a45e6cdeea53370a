import { observer } from 'mobx-react-lite'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useHeader } from '../../../ui/page/Page'
import { modulesOfHome } from './homeRecord'
import { getIconByKey, getNameByKey } from './modules'
import type { ModulePlace } from './smartCenterStore'
import { ShownPage } from './ShownPage'

/** Shows these modules in this order, and hides the others. */
function arrange(all: readonly ModulePlace[], shown: readonly ModulePlace[]): ModulePlace[] {
  const isShown = ({ id }: ModulePlace) => shown.some((one) => one.id === id)
  return [...shown, ...all.filter((one) => !isShown(one))].map((one) => ({ id: one.id, hidden: !isShown(one) }))
}

/** Gives the page its header for as long as this is rendered: an edited list has another one. */
function PlainHeader({ navigation, title }: { navigation: ScreenNavigation; title: string }) {
  useHeader(navigation, title)
  return null
}

/** Lets the user choose the modules (cards) of the tab “Smart”, and their order. */
export default observer(function SmartCenterSettingScreen({ navigation }: ScreenProps<'SmartCenterSettingScreen'>) {
  const title = I18n.t('SMART_CENTER_SETTING_TITLE')
  return (
    <ShownPage
      navigation={navigation}
      title={title}
      header={<PlainHeader navigation={navigation} title={title} />}
      open={modulesOfHome}
      editText={I18n.t('SMART_CENTER_SETTING_EDIT')}
      divide={(modules) => ({
        shown: modules.filter(({ hidden }) => !hidden),
        hidden: modules.filter(({ hidden }) => hidden),
      })}
      arrange={arrange}
      describe={({ id }) => ({ id, name: I18n.t(getNameByKey(id)), icon: getIconByKey(id) })}
      parts={{
        shown: { title: I18n.t('SMART_CENTER_SHOWN'), empty: I18n.t('SMART_CENTER_NONE_SHOWN') },
        hidden: { title: I18n.t('SMART_CENTER_HIDDEN'), empty: I18n.t('SMART_CENTER_NONE_HIDDEN') },
      }}
    />
  )
})
