/*
 * Edits the list of time ranges passed in the route as a draft. Toggles and time pickers both go
 * through `changeRange`, and nothing leaves the page until Save hands the whole list to `callBack`
 * and pops the page.
 */
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useEdits } from '../../../things/changes/Draft'
import { getSpanRows } from '../../../things/kits/pickers/SpanRows'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import type { TimeRange } from './protocol'

/** Lets the user choose the hours of the day at which a mode of the radar sensor applies. */
export default function RadarEffectiveTimeRangeScreen(props: ScreenProps<'RadarEffectiveTimeRangeScreen'>) {
  const { navigation, route } = props
  const { value, isChanged, edit } = useEdits(() => ({ effIndex: route.params.effIndex }))
  const { effIndex } = value
  const save = () => {
    route.params.callBack([...effIndex])
    navigation.pop()
  }
  useHeader(navigation, I18n.t('EFFECTIVE_TIME_RANGE'), I18n.t('Save'), save, isChanged)
  // Replaces one range by its position and reuses the other objects, so the ranges from the route
  // aren't mutated. `changeRange(1, { enabled: 0 })` keeps `from` and `to` of the second range,
  // which are still there if it is enabled again.
  const changeRange = (place: number, part: Partial<TimeRange>) =>
    edit({ effIndex: effIndex.map((range, index) => (index === place ? { ...range, ...part } : range)) })
  return (
    <Page>
      {effIndex.map((range, place) => (
        <Group key={range.index}>
          <Row
            name={I18n.t('RADAR_RANGE', { number: place + 1 })}
            on={range.enabled}
            onToggle={(isOn) => changeRange(place, { enabled: Number(isOn) })}
          />
          {range.enabled === 1 && getSpanRows({ span: range, onChange: (span) => changeRange(place, span) })}
        </Group>
      ))}
    </Page>
  )
}
