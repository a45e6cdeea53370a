import { I18n } from '../../core/texts/I18n'
import { joinList, writeList } from '../../core/util/words'
import { sayPart } from '../cards/joinStates'
import type { Params } from '../templates/template'
import { atLineStart, orNothing, readParams, readSwitches } from './records'

// Texts for the history of devices that are switched on and off. They are empty for a record that can't be read.

const describeState = (isOn: boolean): string => I18n.t(isOn ? 'ON' : 'OFF')

/** "On" or "Off" for a device with one channel, with the cause if `getTrigger` is given. */
export const getSingleChannelActionStr = (record: Params, getTrigger?: (type: number) => string): string =>
  orNothing(() => {
    const [first] = readSwitches(record)
    return first ? `${describeState(first.switch === 'on')}    ${getTrigger?.(record['triggerType']) ?? ''}` : ''
  })

/** "On" or "Off" for a device that reports true and false in place of 'on' and 'off'. */
export const getSingleChannelActionStr2 = (record: Params): string =>
  orNothing(() => {
    const [{ switch: state } = readParams(record)] = readSwitches(record)
    return state === undefined ? '' : describeState(state === true || state === 'on')
  })

/** Whether all channels have this value. */
export const isAllOnOrOff = (list: readonly Params[] = [], value: unknown = 'on', key = 'switch'): boolean =>
  list.every((one) => one?.[key] === value)

/** Channels that were switched to the same state. */
interface Group {
  outlets: number[]
  isOn: boolean
}
const nameGroup = ({ outlets, isOn }: Group, tags?: Params): string => {
  const names: { name?: string }[] = tags?.['channelName'] ?? []
  const getName = (outlet: number) => names[outlet]?.name || I18n.t('CHANNEL', { number: outlet + 1 })
  return sayPart(atLineStart(writeList(outlets.map(getName))), describeState(isOn))
}
const nameGroups = (groups: readonly Group[], tags?: Params): string =>
  joinList(groups.filter(({ outlets }) => outlets.length).map((group) => nameGroup(group, tags)))
const describeAll = (isOn: boolean): string => I18n.t(isOn ? 'ALL_ON_RECORD' : 'ALL_OFF_RECORD')

/** "Lamp and Fan on, Shelf off": begins with the channels that are in the state of the first one. */
export const getMultiChannelActionStr = (record: Params, count: number, tags?: Params): string =>
  orNothing(() => {
    const switches = readSwitches(record)
    const [first] = switches
    if (!first) return ''
    const wasOn = first.switch === 'on'
    if (switches.length === count && isAllOnOrOff(switches, wasOn ? 'on' : 'off')) return describeAll(wasOn)
    const select = (isOn: boolean): Group => ({
      isOn,
      outlets: switches.filter((one) => one.switch === (isOn ? 'on' : 'off')).map(({ outlet }) => outlet),
    })
    return nameGroups([select(wasOn), select(!wasOn)], tags)
  })

const channelKey = /^switch_0(\d+)$/

/** `getMultiChannelActionStr` for devices whose commands have a key for each channel. */
export const getMultiChannelActionStr2 = (record: Params, count: number, tags?: Params): string =>
  orNothing(() => {
    if ('opsSwitchs' in record) return getMultiChannelActionStr(record, count, tags)
    const states = Object.entries(readParams(record))
      .flatMap(([key, isOn]) => {
        const [, outlet] = channelKey.exec(key) ?? []
        return outlet ? [{ outlet: Number(outlet), isOn }] : []
      })
      .sort((a, b) => a.outlet - b.outlet)
    if (states.length === count && states.length)
      for (const isOn of [true, false]) if (isAllOnOrOff(states, isOn, 'isOn')) return describeAll(isOn)
    const groups = [true, false].map((isOn) => ({
      isOn,
      outlets: states.filter((one) => one.isOn === isOn).map(({ outlet }) => outlet),
    }))
    return nameGroups(groups, tags)
  })
