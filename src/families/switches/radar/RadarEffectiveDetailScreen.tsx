/*
 * Lets the user choose when a mode applies and passes the choice to effectDetailCallBack. Edits
 * collect in a copy of effectItem, and the page for the hours hands its result back into that same
 * copy. Save in the header checks the record, waits for the callback and then closes the page.
 */
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useEdits } from '../../../things/changes/Draft'
import { DaysGroup } from '../../../things/kits/pickers/SpanRows'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getPhoneZone } from '../../../things/scenes/timerInfo'
import type { TimeRange } from './protocol'
import { defaultRanges } from './ranges'

/** Writes hours east of UTC as "+5:30". */
const writeZone = (hours: number): string =>
  `${hours < 0 ? '-' : '+'}${Math.floor(Math.abs(hours))}${hours % 1 ? `:${Math.round((Math.abs(hours) % 1) * 60)}` : ''}`

/** When a radar mode is active: always, or on certain days and hours. */
export default function RadarEffectiveDetailScreen(props: ScreenProps<'RadarEffectiveDetailScreen'>) {
  const { navigation, route } = props
  const { effectItem, timeZone = getPhoneZone(), effectDetailCallBack } = route.params
  const { value: record, isChanged, edit } = useEdits(() => structuredClone(effectItem))
  // With enabled at 0 days and hours don't count, so the switch writes the opposite of its state:
  // on gives 0, off gives 1.
  const isAllDay = record.enabled === 0
  // A record without ranges shows the defaults, which enter it only on saving a schedule or when
  // the hours are edited.
  const effIndex = record.effIndex.length ? record.effIndex : defaultRanges
  const inForce = effIndex.filter(({ enabled }) => enabled).map(({ from, to }) => `${from} – ${to}`)

  const save = async () => {
    // A schedule needs at least one day and one range that is on, or the mode would never be
    // active.
    if (!isAllDay && !(record.days.length && inForce.length)) return toast('RADAR_NEVER')
    // Only an explicit false keeps the page open; a callback that returns nothing counts as
    // success.
    if ((await effectDetailCallBack(isAllDay ? record : { ...record, effIndex })) !== false) closePage(navigation)
  }
  useHeader(navigation, I18n.t('SCENE_TIME'), I18n.t('Save'), save, isChanged)
  const openRanges = () =>
    navigation.push('RadarEffectiveTimeRangeScreen', {
      effIndex,
      callBack: (next: TimeRange[]) => edit({ effIndex: next }),
    })
  return (
    <Page>
      <Group>
        <Row name={I18n.t('SCENE_TIME_ALL_DAY')} on={isAllDay} onToggle={(next) => edit({ enabled: Number(!next) })} />
      </Group>
      {!isAllDay && (
        <>
          <DaysGroup days={record.days} onChange={(days) => edit({ days })} />
          <Group note={timeZone !== getPhoneZone() && I18n.t('RADAR_ZONE', { zone: writeZone(timeZone) })}>
            <Row name={I18n.t('EFFECTIVE_TIME_RANGE')} description={inForce.join('\n')} onPress={openRanges} />
          </Group>
        </>
      )}
    </Page>
  )
}
