/*
 * Edits a sunrise or sunset trigger in a SceneSunInfo made for this page; the rows change it
 * directly, and the caller gets it only on saving. Changes are found by comparing its server data
 * with a snapshot taken at the start. If the trigger opens without coordinates, the phone's place
 * is looked up after a short delay, and the result is used only while the page is open and no city
 * has been chosen.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { isPlace } from '../../../connectivity/region/location'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isSame } from '../../../things/changes/mergeEdits'
import { SCENE_SUN_INFO_TYPE, SceneSunInfo, type SceneSunType } from '../../../things/scenes/SceneSunInfo'
import { getSunDescText } from '../../../things/scenes/sceneWords'
import { Sunrise, Sunset } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { Spinner } from '../../../ui/small/Spinner'
import { findOwnPlace, type Place } from '../../../things/places/ownPlace'
import { chooseCity } from './city'
import { chooseSunOffset } from './sunOffsets'

const { SCENE_SUN_INFO_TYPE_RISE: rise, SCENE_SUN_INFO_TYPE_SET: set } = SCENE_SUN_INFO_TYPE
const events = [
  [rise, Sunrise],
  [set, Sunset],
] as const
/** In ms after the page has opened. */
const lookUpDelay = 500

/** Looks up the phone's place for a trigger that has none. True while it looks. */
function useOwnPlace(info: SceneSunInfo, onFound: (place: Place) => void): boolean {
  // Only the state at opening counts: a trigger that already has coordinates starts with false,
  // which also keeps the effect below from searching.
  const [isLooking, setLooking] = useState(!isPlace(info.location))
  useEffect(() => {
    // Belongs to this run of the effect. The cleanup turns it off, so an answer that arrives after
    // the page has closed changes neither the state nor the trigger.
    let isWanted = isLooking
    const lookUp = async () => {
      const found = await findOwnPlace('adm2')
      if (!isWanted) return
      setLooking(false)
      // Checked again because the user can choose a city during the search. A failed search just
      // ends the spinner and leaves the city row empty.
      if ('location' in found && !isPlace(info.location)) onFound(found)
    }
    const timer = isLooking ? setTimeout(() => void lookUp(), lookUpDelay) : undefined
    return () => {
      isWanted = false
      // Stops a search that hasn't begun yet; without a timer this does nothing.
      clearTimeout(timer)
    }
    // oxlint-disable-next-line react/exhaustive-deps -- once, when the page opens
  }, [])
  return isLooking
}

/** Edits a trigger: sunrise or sunset in a city, or some time before or after it. */
export default observer(function SceneSunInfoScreen({ navigation, route }: ScreenProps<'SceneSunInfoScreen'>) {
  const { defauleSunInfo, onSubmitSunInfo, centerText = I18n.t('sunup_sunset_conditions') } = route.params
  const [info] = useState(() => new SceneSunInfo(defauleSunInfo ?? undefined))
  // Kept as state because a place found for a new trigger is added to it below.
  const [before, setBefore] = useState(() => info.getServerData())
  const isChanged = !isSame(info.getServerData(), before)
  const setPlace = ({ location, cityStr }: Place) => Object.assign(info, { location, cityStr })
  const isLooking = useOwnPlace(info, (place) => {
    setPlace(place)
    // a stored trigger gains the place that it lacked, which is a change; with a new one the user loses nothing by leaving
    if (!defauleSunInfo) setBefore({ ...before, ...place })
  })
  // Without a name or coordinates the caller isn't called, and the user is asked for a city
  // instead.
  const save = () =>
    info.cityStr && isPlace(info.location) ? onSubmitSunInfo(info, navigation) : toast('PLEASE_SELECT_A_CITY')
  // A new trigger can be saved as it is, without any change.
  const draft = { isChanged, canSave: !defauleSunInfo, save }

  const change = (values: Partial<SceneSunInfo>) => Object.assign(info, values)
  const choose = (type: SceneSunType) => {
    // The offset belongs to the event: going from sunrise with 30 to sunset starts at 0, while
    // pressing sunrise again opens the wheel at 30. The new type applies at once, even if the
    // wheel is never turned.
    if (type !== info.type) change({ type, offsetMinutes: 0 })
    chooseSunOffset(type, info.offsetMinutes, (offsetMinutes) => change({ offsetMinutes }))
  }
  return (
    <Page navigation={navigation} title={centerText} draft={draft}>
      <Group note={I18n.t('SCENE_SUN_NOTE')}>
        {events.map(([type, icon]) => (
          <Row
            key={type}
            icon={icon}
            name={getSunDescText(type, type === info.type ? info.offsetMinutes : 0)}
            picked={type === info.type}
            onPress={() => choose(type)}
          />
        ))}
      </Group>
      <Group>
        <Row
          name={I18n.t('MAP_CURRENT_CITY')}
          value={info.cityStr}
          control={isLooking && !info.cityStr && <Spinner size="small" />}
          onPress={() => chooseCity(navigation, setPlace)}
        />
      </Group>
    </Page>
  )
})
