/*
 * Reads the panel's stored position, looks up a city name for it and shows that above a picker. A
 * chosen place goes through savePlace, which checks its location, sends it as geo text and then
 * closes the page.
 */
import { observer } from 'mobx-react-lite'
import { isPlace } from '../../../connectivity/region/location'
import { getCityListByKeyWord } from '../../../connectivity/region/regionHttp'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { CityPicker } from '../../../things/places/CityPicker'
import type { Place } from '../../../things/places/ownPlace'
import { sendSetting } from '../../../things/settings/sendSetting'
import { House } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { useLoaded } from '../../../ui/page/useLoaded'
import { toast } from '../../../ui/toasts/ToastUtil'
import { readGeo, writeGeo } from '../shared/geo'
import { SCENE_PANEL_PROTOCOL, defaultGeo } from './protocol'

/** Chooses the city whose weather and sunset the panel uses. */
export default observer(function SetAreaScreen({ navigation, route }: ScreenProps<'SetAreaScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  // A thing without readable state gives an undefined geo here.
  const { geo } = stateOf(thing, SCENE_PANEL_PROTOCOL) ?? {}
  // The comparison is by exact text: '23.124,113.248' counts as not set yet, so no current city is
  // shown.
  const now = geo === defaultGeo ? undefined : readGeo(geo)
  // The text of geo is the key of the load. Without a position, no city is requested.
  const { value: city } = useLoaded(`${geo}`, async () => now && getCityListByKeyWord({ ...now, getCityStr: true }))
  const savePlace = async ({ location }: Place) => {
    if (!isPlace(location)) return toast('PLEASE_SELECT_A_CITY')
    // If sendSetting gives a falsy result, the page stays open, so the user can choose again.
    if (await sendSetting(thing, { geo: writeGeo(location) })) closePage(navigation)
  }
  return (
    <Page navigation={navigation} title={I18n.t('SET_REGION')}>
      {!!city?.name && (
        <Group>
          <Row icon={House} name={city.name} description={I18n.t('PANEL_PLACE_NOW')} />
        </Group>
      )}
      <CityPicker onChoose={(place) => void savePlace(place)} />
    </Page>
  )
})
