import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import type { Params } from '../templates/template'

/** What a record of the operation history says of a device that goes on and off. Nothing for a record that can't be read. */

interface Switched {
  switch: string
  outlet: number
}
const describe = (word: string): string => I18n.t(word === 'on' ? 'ON' : 'OFF')

function readSwitches({ opsSwitchs }: Params): Switched[] {
  const list = typeof opsSwitchs === 'string' ? JSON.parse(opsSwitchs) : opsSwitchs
  return Array.isArray(list) ? list : []
}
function orNothing(read: () => string): string {
  try {
    return read()
  } catch (error) {
    LogUtil.info('switchRecords ', (error as Error).name)
    return ''
  }
}

export const getSingleChannelActionStr = (record: Params, getTrigger?: (type: number) => string): string =>
  orNothing(() => {
    const [first] = readSwitches(record)
    return first ? `${describe(first.switch)}    ${getTrigger?.(record['triggerType']) ?? ''}` : ''
  })

/** "Lamp、Fan On Shelf Off": those that went the way of the first, then the others. */
export const getMultiChannelActionStr = (record: Params, count: number, tags?: Params): string =>
  orNothing(() => {
    const switches = readSwitches(record)
    const names: { name: string }[] = tags?.['channelName'] ?? []
    const channel = I18n.t('CHANNEL')
    const getName = ({ outlet }: Switched) => (names.length ? names[outlet]!.name : `${channel}${outlet + 1}`)
    const say = (word: string) => {
      const group = switches.filter((one) => one.switch === word)
      return group.length ? `${group.map(getName).join('、')} ${describe(word)}` : ''
    }
    const first = switches[0]?.switch
    if (!first) return ''
    if (switches.length === count && switches.every((one) => one.switch === first))
      return channel + I18n.t(first === 'on' ? 'ALL_ON' : 'ALL_OFF')
    return [say(first), say(first === 'on' ? 'off' : 'on')].filter(Boolean).join(' ')
  })
