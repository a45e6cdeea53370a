/*
 * Adds a row to a device's settings that opens its list of calls. The row is there only if the
 * device's template sets `callRecord`, and a press is reported to the statistics before the page
 * is pushed.
 */
import { EVENT_ID, EVENT_KEY, EVENT_VALUE } from '../../../connectivity/statistics/events'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { Row } from '../../../ui/page/Row'

/**
 * Shared by the press and the item below, so that both name the same page.
 */
const route = 'VoiceCallRecordsScreen'

function RecordsRow({ name, thing, navigation }: SettingRowProps) {
  const openRecords = () => {
    const { VOICE_CALL_RECORD_CLICK_TIMES: pressed } = EVENT_VALUE.VOICE_CALL
    StatisticsUtil.onSubmitStatisticsEvent(EVENT_ID.VOICE_CALL, EVENT_KEY.VOICE_CALL, pressed)
    navigation.push(route, { thing })
  }
  return <Row name={name} onPress={openRecords} />
}

export default [
  {
    section: 'device',
    label: 'CALL_RECORDS',
    route,
    when: ({ template }) => Boolean(template.settingTemplate.callRecord),
    Row: RecordsRow,
  },
] satisfies SettingItem[]
