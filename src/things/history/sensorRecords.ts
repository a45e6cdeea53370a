import { I18n } from '../../core/texts/I18n'
import { describePress, isSensorParam, readNoticed, sensorStates } from '../kits/readings/states'
import { countChannels } from '../model/countChannels'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { type OperateRecord, orElse, readParams } from './records'

/** How a wireless button was pressed. */
export const getWirelessAction = ({ params = {} }: { params?: Params }, button?: string): string =>
  describePress(params['key'], button)
/** One button of several, by the name that the user gave it. */
export function nameButton(outlet: unknown, thing?: Thing): string {
  const place = Number(outlet) || 0
  return thing?.getChannelNameByOutlet(place) || I18n.t('BUTTON_NUMBER', { number: place + 1 })
}

const getState = (params: Params) => Object.keys(params).find(isSensorParam)

/** Records that say something; sensors also report their battery and their signal. */
export const filterHistories = (_thing: Thing | null, records: readonly OperateRecord[]): OperateRecord[] =>
  records.filter((record) =>
    orElse(false, () => {
      const params = readParams(record)
      return Boolean(getState(params)) || 'key' in params
    }),
  )

/** What a sensor or button has noticed. */
export function getDescription(thing: Thing | null, request: { params?: Params }): string {
  const { params = {} } = request
  const state = getState(params)
  if (state) return I18n.t(sensorStates[state].words[readNoticed(params[state]) ? 0 : 1])
  const hasSeveral = thing && 'outlet' in params && countChannels(thing.template, thing.unwatchedParams) > 1
  return getWirelessAction(request, hasSeveral ? nameButton(params['outlet'], thing) : undefined)
}
