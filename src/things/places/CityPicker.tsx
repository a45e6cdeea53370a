/*
 * Offers two ways to pick a place: a search by name, and the phone's own position, which is shown
 * only while the search field is empty. Both end in `onChoose` with a location and a city name.
 * Typing starts a delayed request, and its reply is shown as rows, as an error with a retry, or as
 * an empty state.
 */
import { useCallback, useEffect, useRef, useState } from 'react'
import type { City } from '../../connectivity/http/requests/region'
import { getCityListByKeyWord } from '../../connectivity/region/regionHttp'
import { I18n } from '../../core/texts/I18n'
import { isRecord, toList } from '../../core/util/outside'
import { MapPin, Search } from '../../ui/icons'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { PermissionManager } from '../../ui/permissions/PermissionManager'
import { SearchField } from '../../ui/rows/SearchField'
import { EmptyState, ErrorState } from '../../ui/small/EmptyState'
import { Spinner } from '../../ui/small/Spinner'
import { findOwnPlace, type Place } from './ownPlace'

const searchDelay = 350
/**
 * Typing within this time hides the row, which clears the timer, so the position isn't looked up
 * for somebody who only wants to search.
 */
const firstLookUpDelay = 500

/** The row with the phone's position. It is looked up when the page opens, then again at each press until it is found. */
function CurrentLocationItem({ onChoose }: { onChoose(place: Place): void }) {
  const [place, setPlace] = useState<Place>()
  const [hint, setHint] = useState('')
  // True from the start, so that the spinner already shows during the first delay.
  const [isLooking, setLooking] = useState(true)
  const lookUp = useCallback(async (isPressed: boolean) => {
    setLooking(true)
    const found = await findOwnPlace('name')
    setLooking(false)
    // Only a successful look-up has a `location`; the other results say why there is none.
    if ('location' in found) return setPlace(found)
    setHint(I18n.t(found.isRefused ? 'MAP_LPCATION_ENABLED' : 'SCENE_PLACE_NOT_FOUND'))
    // The look-up at opening must not throw the user out of the page, so only a press can lead to
    // the system settings.
    if (isPressed && found.isRefused && !found.isSysRequest) PermissionManager.jumpToSystemAppSetting()
  }, [])
  useEffect(() => {
    const timer = setTimeout(() => void lookUp(false), firstLookUpDelay)
    return () => clearTimeout(timer)
  }, [lookUp])
  return (
    <Row
      icon={MapPin}
      name={place?.cityStr || I18n.t('MAP_RELOCATE')}
      description={place ? I18n.t('SCENE_WHERE_YOU_ARE') : hint}
      control={isLooking && <Spinner size="small" />}
      arrow={false}
      onPress={() => (place?.cityStr ? onChoose(place) : void lookUp(true))}
    />
  )
}

/** Searches for cities while the user types. */
function useCitySearch() {
  const [text, setText] = useState('')
  const [found, setFound] = useState<{ text: string; cities: City[]; isFailed: boolean }>()
  const [turn, setTurn] = useState(0)
  const newest = useRef(0)
  useEffect(() => {
    const keyWord = text.trim()
    // Clearing the timer can't stop a request that is already on its way, so each run takes a
    // number. If "Par" is run 1 and "Paris" run 2, a late reply for "Par" finds 2 in `newest` and
    // is dropped. The number also rises for an empty field, before the early return, so that no
    // old reply arrives after clearing it.
    const own = ++newest.current
    if (!keyWord) return undefined
    const timer = setTimeout(async () => {
      const reply = await getCityListByKeyWord({ keyWord })
      if (own !== newest.current) return
      setFound({
        text: keyWord,
        cities: toList<City>(reply.data?.locations).filter(isRecord),
        isFailed: reply.error !== 0,
      })
    }, searchDelay)
    return () => clearTimeout(timer)
  }, [text, turn])
  // The text is the same at a retry, so `turn` is what makes the effect run again.
  const retry = useCallback(() => setTurn((last) => last + 1), [])
  // Until the next reply the last results stay on screen, which avoids flicker between keystrokes.
  // An empty field hides them at once.
  return { text, setText, retry, found: text.trim() ? found : undefined }
}

/** Lets the user search for a city, or choose the place where the phone is. */
export function CityPicker({ onChoose }: { onChoose(place: Place): void }) {
  const { text, setText, retry, found } = useCitySearch()
  const chooseFound = ({ name, lat, lon }: City) =>
    onChoose({ location: { latitude: Number(lat) || 0, longitude: Number(lon) || 0 }, cityStr: name })
  return (
    <>
      <SearchField value={text} onChangeText={setText} placeholder={I18n.t('SCENE_SEARCH_CITY')} />
      {!text.trim() && (
        <Group>
          <CurrentLocationItem onChoose={onChoose} />
        </Group>
      )}
      <Group>
        {found?.cities.map((city) => (
          <Row
            key={`${city.adm1} ${city.adm2} ${city.name}`}
            name={city.name}
            description={[...new Set([city.adm2, city.adm1, city.country])].filter(Boolean).join(', ')}
            accessibilityLabel={`${city.name} (${city.country} ${city.adm1} ${city.adm2})`}
            arrow={false}
            onPress={() => chooseFound(city)}
          />
        ))}
      </Group>
      {found?.isFailed ? (
        <ErrorState onRetry={retry} />
      ) : (
        found && !found.cities.length && <EmptyState icon={Search} title={I18n.t('SCENE_CITY_NOT_FOUND')} />
      )}
    </>
  )
}
