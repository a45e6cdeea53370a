/*
 * Edits the period in which an automation may act: all day, between two clock times, or between
 * sunrise and sunset in either order, with an offset for each end. The rows write straight into
 * the one `window` object that useEffectiveTime provides, and the observer components show its
 * present state. Pressing a sun kind also starts a search for the phone's place, which runs beside
 * the page and fills in the city only if the window still has none.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { isPlace } from '../../../connectivity/region/location'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ClockRows, WindowDays } from '../../../things/scenes/EffectiveTimeRows'
import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { SCENE_SUN_INFO_TYPE } from '../../../things/scenes/SceneSunInfo'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { getSunDescText } from '../../../things/scenes/sceneWords'
import { Clock, Moon, Repeat, Sun } from '../../../ui/icons'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { Spinner } from '../../../ui/small/Spinner'
import { findOwnPlace, type Place } from '../../../things/places/ownPlace'
import { chooseCity } from './city'
import { chooseSunOffset } from './sunOffsets'
import { useEffectiveTime } from './useEffectiveTime'

type Kind = SceneEffectiveDateTime['type']
const kinds = [
  ['any', 'SCENE_TIME_ALL_DAY', Repeat],
  ['range', 'SCENE_CUSTOM', Clock],
  ['day', 'DAYTIME_SUNRISE_SUNSET', Sun],
  ['night', 'NIGHTTIME_SYNSET_SUNRISE', Moon],
] as const
const { SCENE_SUN_INFO_TYPE_RISE: rise, SCENE_SUN_INFO_TYPE_SET: set } = SCENE_SUN_INFO_TYPE
const isBySun = (kind: Kind): boolean => kind === 'day' || kind === 'night'

function setPlace({ sunRange }: SceneEffectiveDateTime, { location, cityStr }: Place): void {
  // The coordinates are copied, so the window doesn't share an object with SceneStore or the city
  // picker.
  sunRange.location = { ...location }
  sunRange.extraInfo.locale = cityStr
}
/**
 * Both parts are needed: a name without coordinates, or coordinates without a name, counts as no
 * place.
 */
const hasPlace = ({ sunRange }: SceneEffectiveDateTime): boolean =>
  Boolean(sunRange.extraInfo.locale) && isPlace(sunRange.location)

/** Sets the city for sunrise and sunset to where the phone is. Returns a text for the user if that can't be found. */
async function findPlace(window: SceneEffectiveDateTime): Promise<string> {
  const { locationData } = SceneStore
  // A place that is already in the store, with coordinates and a name, makes the search needless.
  if (isPlace(locationData) && locationData.locale) {
    setPlace(window, { location: locationData, cityStr: locationData.locale })
    return ''
  }
  const found = await findOwnPlace('adm2')
  // A result without `location` is a failure; a refusal gets its own text, because the user can do
  // something about it.
  if (!('location' in found)) return I18n.t(found.isRefused ? 'MAP_LPCATION_ENABLED' : 'SCENE_PLACE_NOT_FOUND')
  // Stored even if the user has chosen another city meanwhile, so that a later call can do without
  // a search.
  SceneStore.setLocationData({ ...found.location, locale: found.cityStr })
  if (!hasPlace(window)) setPlace(window, found) // unless the user has chosen a city meanwhile
  return ''
}
/** Looks up the phone's place while the page can be used. */
function useOwnPlace(window: SceneEffectiveDateTime) {
  const [hint, setHint] = useState('')
  const [isLooking, setLooking] = useState(false)
  const lookUp = async () => {
    // Runs at each press of a sun kind, so a search under way or a known place ends it here. After
    // a search that found nothing neither holds, and pressing the kind again starts a new one.
    if (isLooking || hasPlace(window)) return
    setLooking(true)
    setHint(await findPlace(window))
    setLooking(false)
  }
  return { hint, isLooking, lookUp }
}

interface SunProps {
  window: SceneEffectiveDateTime
  navigation: ScreenNavigation
  hint: string
  isLooking: boolean
}
/** Rows for daytime or nighttime: the beginning, the end and the city. */
const SunRows = observer(function SunRows({ window, navigation, hint, isLooking }: SunProps) {
  const { sunRange, type } = window
  // Each offset belongs to an end of the period, not to a sun event. With 'day', a
  // startOffsetMinutes of 30 counts from sunrise; with 'night' the same field counts from sunset.
  const ends = [
    ['SCENE_STRAT', 'startOffsetMinutes', type === 'day' ? rise : set],
    ['SCENE_END_TIME', 'endOffsetMinutes', type === 'day' ? set : rise],
  ] as const
  // The hint goes away as soon as there is a place, so choosing a city by hand also hides the text
  // of a failed search.
  return (
    <Group note={!hasPlace(window) && hint}>
      <Row
        name={I18n.t('MAP_CURRENT_CITY')}
        value={sunRange.extraInfo.locale}
        control={isLooking && !hasPlace(window) && <Spinner size="small" />}
        onPress={() => chooseCity(navigation, (place) => setPlace(window, place))}
      />
      {ends.map(([name, offset, event]) => (
        <Row
          key={name}
          name={I18n.t(name)}
          value={getSunDescText(event, sunRange[offset])}
          onPress={() => chooseSunOffset(event, sunRange[offset], (minutes) => (sunRange[offset] = minutes))}
        />
      ))}
    </Group>
  )
})

const { LOCATION_PERMISSION } = SceneEffectiveDateTime.VERIFY_CODE

/** Edits the time in which an automation may act. */
export default observer(function NewSceneEffectiveDateTimeScreen(
  props: ScreenProps<'NewSceneEffectiveDateTimeScreen'>,
) {
  const { window, page, crossDay, askDelete } = useEffectiveTime(props, {
    [LOCATION_PERMISSION]: 'PLEASE_SELECT_A_CITY',
  })
  const { lookUp, ...search } = useOwnPlace(window)
  // Another kind sets both offsets back to 0, since they would otherwise count from the wrong
  // event: a start 30 minutes from sunrise would become 30 from sunset. The rest of `sunRange` is
  // kept, so the city survives the change. Pressing the present kind leaves the offsets alone.
  const choose = (kind: Kind) => {
    if (kind !== window.type)
      Object.assign(window, {
        type: kind,
        sunRange: { ...window.sunRange, startOffsetMinutes: 0, endOffsetMinutes: 0 },
      })
    if (isBySun(kind)) void lookUp()
  }
  return (
    <Page {...page} bottom={askDelete && <DangerButton name={I18n.t('delete')} onPress={askDelete} />}>
      <WindowDays window={window} />
      <Group note={I18n.t('SCENE_TIME_NOTE')}>
        {kinds.map(([kind, name, icon]) => (
          <Row key={kind} icon={icon} name={I18n.t(name)} picked={kind === window.type} onPress={() => choose(kind)} />
        ))}
      </Group>
      {window.type === 'range' && <ClockRows window={window} crossDay={crossDay} />}
      {isBySun(window.type) && <SunRows window={window} navigation={props.navigation} {...search} />}
    </Page>
  )
})
