import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { isPlace } from '../../../connectivity/region/location'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ClockRows, RepeatRow } from '../../../things/scenes/EffectiveTimeRows'
import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { SCENE_SUN_INFO_TYPE } from '../../../things/scenes/SceneSunInfo'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { getSunDescText } from '../../../things/scenes/sceneWords'
import { Clock, Moon, Repeat, Sun } from '../../../ui/icons'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { SaveButton } from '../shared/SaveButton'
import { chooseCity, findOwnPlace, type Place } from './city'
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

function takePlace({ sunRange }: SceneEffectiveDateTime, { location, cityStr }: Place): void {
  sunRange.location = { ...location }
  sunRange.extraInfo.locale = cityStr
}
const hasPlace = ({ sunRange }: SceneEffectiveDateTime): boolean =>
  Boolean(sunRange.extraInfo.locale) && isPlace(sunRange.location)

/** The place that was last looked up serves every window. Answers what the city's row shows in its stead. */
async function findPlace(window: SceneEffectiveDateTime): Promise<string> {
  if (hasPlace(window)) return ''
  const { locationData } = SceneStore
  if (isPlace(locationData) && locationData.locale) {
    takePlace(window, { location: locationData, cityStr: locationData.locale })
    return ''
  }
  void LoadingUtil.loading()
  const found = await findOwnPlace('adm2').finally(() => LoadingUtil.hiddenLoading())
  if (!('location' in found)) return found.isRefused ? I18n.t('MAP_LPCATION_ENABLED') : ''
  SceneStore.setLocationData({ ...found.location, locale: found.cityStr })
  if (!hasPlace(window)) takePlace(window, found)
  return ''
}

interface SunProps {
  window: SceneEffectiveDateTime
  navigation: ScreenNavigation
  hint: string
}
/** From one of the sun's events to the other, there. */
const SunRows = observer(function SunRows({ window, navigation, hint }: SunProps) {
  const { sunRange, type } = window
  const ends = [
    ['SCENE_STRAT', 'startOffsetMinutes', type === 'day' ? rise : set],
    ['SCENE_END_TIME', 'endOffsetMinutes', type === 'day' ? set : rise],
  ] as const
  return (
    <Group note={!hasPlace(window) && hint}>
      <Row
        name={I18n.t('MAP_CURRENT_CITY')}
        value={sunRange.extraInfo.locale}
        onPress={() => chooseCity(navigation, (place) => takePlace(window, place))}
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

/** When an automation may act. */
export default observer(function NewSceneEffectiveDateTimeScreen(
  props: ScreenProps<'NewSceneEffectiveDateTimeScreen'>,
) {
  const { window, save, crossDay, askDelete } = useEffectiveTime(props, {
    [LOCATION_PERMISSION]: 'PLEASE_SELECT_A_CITY',
  })
  const [hint, setHint] = useState('')
  const choose = (kind: Kind) => {
    if (kind !== window.type)
      Object.assign(window, {
        type: kind,
        sunRange: { ...window.sunRange, startOffsetMinutes: 0, endOffsetMinutes: 0 },
      })
    if (isBySun(kind)) void findPlace(window).then(setHint)
  }
  return (
    <Page bottom={<SaveButton onPress={save} />}>
      <Group note={I18n.t('SCENE_TIME_NOTE')}>
        {kinds.map(([kind, name, icon]) => (
          <Row key={kind} icon={icon} name={I18n.t(name)} picked={kind === window.type} onPress={() => choose(kind)} />
        ))}
      </Group>
      {window.type === 'range' && <ClockRows window={window} crossDay={crossDay} />}
      {isBySun(window.type) && <SunRows window={window} navigation={props.navigation} hint={hint} />}
      <Group>
        <RepeatRow window={window} />
      </Group>
      {askDelete && <DangerButton name={I18n.t('delete')} onPress={askDelete} />}
    </Page>
  )
})
