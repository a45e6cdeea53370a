import { observer } from 'mobx-react-lite'
import { isPlace } from '../../../connectivity/region/location'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { CityPicker } from '../../../things/places/CityPicker'
import type { Place } from '../../../things/places/ownPlace'
import { sendSetting } from '../../../things/settings/sendSetting'
import { leave } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

/** Where the panel hangs: its weather and its sun are those of that place. */
export default observer(function SetAreaScreen({ navigation, route }: ScreenProps<'SetAreaScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const choose = async ({ location }: Place) => {
    if (!isPlace(location)) return ToastUtil.showToast(I18n.t('PLEASE_SELECT_A_CITY'))
    const { latitude, longitude } = location
    if (await sendSetting(thing, { geo: `${latitude},${longitude}` })) leave(navigation)
  }
  return (
    <Page navigation={navigation} title={I18n.t('SET_REGION')}>
      <CityPicker onChoose={(place) => void choose(place)} />
    </Page>
  )
})
