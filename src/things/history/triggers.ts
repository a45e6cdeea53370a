import { currentUserStore } from '../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { toRecord, toText } from '../../core/util/outside'
import { homeStore } from '../model/HomeStore'
import type { OperateRecordTemplate, Params } from '../templates/template'
import { atLineStart, type OperateRecord, orElse, orNothing, readRequest } from './records'

/** The causes of records by their number: a text's key, or a name that is the same in all languages. */
const causes: Record<number, TextKey | { name: string }> = {
  1: 'LOCAL_SCENES',
  2: 'DEVICE_LOCAL_BUTTON',
  3: 'DEVICE_SCHEDULE',
  4: 'DEVICE_TIMER',
  5: 'DEVICE_LOOP_TIMER',
  6: 'DEVICE_POWER_ON_STATE',
  7: 'DEVICE_INCHING',
  8: 'DEVICE_EXTERNAL_SWITCH',
  9: 'TIMMER_1',
  13: 'BY_AUTO_CONTROL',
  14: 'BY_AUTO_CONTROL',
  15: 'BY_AUTO_CONTROL',
  16: 'BY_AUTO_CONTROL',
  24: 'DEVICE_PROTECT_SETTING',
  25: 'DEVICE_PROTECT_SETTING',
  26: 'DEVICE_PROTECT_SETTING',
  27: 'DEVICE_PROTECT_SETTING',
  28: 'DEVICE_PROTECT_SETTING',
  29: { name: 'Matter' },
  30: 'ACTION_TYPE_MANUAL_TEST',
  31: 'ACTION_TYPE_AUTO_TEST',
  32: 'DEVICE_PROTECT_SETTING',
  33: 'ACTION_TYPE_ALARM_ARREARS',
  34: 'AUTO_CONTROL_END',
  1001: 'MIDEA_MEIJU',
  1002: 'MI_HOME',
  1003: 'XIAO_DU',
  1004: 'ALICE_LOCALE',
  1005: 'ALEXA_LOCALE',
  1006: { name: 'Google Home' },
  1007: 'TMALL_GENIE',
  1008: 'HILINK',
  1009: { name: 'SmartThings' },
  1010: { name: 'IFTTT' },
  3001: 'MANUAL_SCENE_TRIGGERED',
  3002: 'SMART_SCENE_TRIGGERED',
  3003: 'TIME_SCENE_TRIGGERED',
  3004: 'SUN_SCENE_TRIGGERED',
  3005: 'NFC_SCENE_TRIGGERED',
  3006: 'WEBHOOK_SCENE_TRIGGERED',
  4002: 'BY_SIMULATED_PRESENCE',
}

/** The text for the number of a cause; empty for unknown ones. */
export function getTriggerStrByTriggerType(type?: number): string {
  const cause = causes[type ?? 0]
  if (!cause) return ''
  return typeof cause === 'string' ? I18n.t(cause) : cause.name
}

/** The name of the home's member with this account; empty if there is none. */
function nameMember(account: string | undefined): string {
  if (!account) return ''
  const isTheirs = ({ email, phoneNumber }: Params): boolean => [email, phoneNumber].includes(account)
  if (isTheirs(currentUserStore)) return I18n.t('HISTORY_YOU')
  const { members = [], sharedBy } = homeStore.currentHome
  const { comment, nickname } = [...members, toRecord(sharedBy)].find(isTheirs) ?? {}
  return toText(comment) || toText(nickname)
}

const nameDevice = (record: OperateRecord, { customDeviceTriggerStr }: OperateRecordTemplate): string =>
  customDeviceTriggerStr ? customDeviceTriggerStr(readRequest(record)) : I18n.t('DEVICE')

/** Who or what caused a record without a `triggerType`. */
function nameSource(record: OperateRecord, template: OperateRecordTemplate): string {
  const { userAgent, opsAccount } = record
  switch (userAgent) {
    case 'app':
      return nameMember(opsAccount) || currentUserStore.getEncryptedAccountHaveHaveCountryCode(opsAccount) || 'APP'
    case 'pc_orvane':
      return nameMember(opsAccount) || opsAccount || 'Orvane Web'
    case 'device':
      return nameDevice(record, template)
    case 'server':
      return I18n.t('scene')
    default:
      return ''
  }
}
/** Who or what caused an alarm: as `nameSource`, but with the whole account. */
function nameAlarmSource(record: OperateRecord, template: OperateRecordTemplate): string {
  const { userAgent, opsAccount } = record
  if (userAgent === 'device' || userAgent === 'server') return nameSource(record, template)
  return nameMember(opsAccount) || opsAccount || (userAgent === 'app' ? 'APP' : I18n.t('unknow'))
}

/** The cause of a record: "By schedule", "Leo". */
export const getTriggerStr = (record: OperateRecord, template: OperateRecordTemplate = {}): string =>
  orNothing(() => getTriggerStrByTriggerType(record.triggerType) || atLineStart(nameSource(record, template)))

/** The cause of an alarm. */
export const getTriggerStrForAlarmHistory = (record: OperateRecord, template: OperateRecordTemplate = {}): string =>
  orElse(
    I18n.t('unknow'),
    () => getTriggerStrByTriggerType(record.triggerType) || atLineStart(nameAlarmSource(record, template)),
  )

const deviceSources: readonly TextKey[] = ['APP', 'DEVICE', 'VURAZAZ_OPS', 'OTP']

/** The cause of a record, for devices that have numbers of their own for it. No page uses it. */
export function getDescFromDevice(code: number): string {
  const source = deviceSources[code]
  return source ? I18n.t(source) : ''
}
