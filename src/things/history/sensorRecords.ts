import { I18n } from '../../core/texts/I18n'
import { describePress, isSensorParam, readNoticed, sensorStates } from '../kits/readings/states'
import { countChannels } from '../model/countChannels'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { type OperateRecord, orElse, readParams } from './records'

/** The text for a press of a wireless button: once, twice or long. */
export const getWirelessAction = ({ params = {} }: { params?: Params }, button?: string): string =>
  describePress(params['key'], button)
/** The user's name for a button, or "Button 2". */
export function nameButton(outlet: unknown, thing?: Thing): string {
  const place = Number(outlet) || 0
  return thing?.getChannelNameByOutlet(place) || I18n.t('BUTTON_NUMBER', { number: place + 1 })
}

/** The name of the param in which a sensor reports what it has noticed. */
const getStateKey = (params: Params) => Object.keys(params).find(isSensorParam)

/** Picks the records of presses and of what a sensor has noticed: it also reports its battery and signal. */
export const filterHistories = (_thing: Thing | null, records: readonly OperateRecord[]): OperateRecord[] =>
  records.filter((record) =>
    orElse(false, () => {
      const params = readParams(record)
      return Boolean(getStateKey(params)) || 'key' in params
    }),
  )

/** Describes what a sensor has noticed, or how a button was pressed. */
export function getDescription(thing: Thing | null, request: { params?: Params }): string {
  const { params = {} } = request
  const state = getStateKey(params)
  if (state) return I18n.t(sensorStates[state].words[readNoticed(params[state]) ? 0 : 1])
  const hasSeveral = thing && 'outlet' in params && countChannels(thing.template, thing.unwatchedParams) > 1
  return getWirelessAction(request, hasSeveral ? nameButton(params['outlet'], thing) : undefined)
}
