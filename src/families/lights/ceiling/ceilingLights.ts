import { toNumber } from '../../../core/util/outside'
import { later } from '../../../things/templates/later'
import { stateTimers } from '../../../things/kits/timers'
import type { UpdateSource } from '../../../things/protocol/PROTOCOL'
import { reuse } from '../../../things/templates/creators'
import type { Params } from '../../../things/templates/template'
import { LIGHT_PROTOCOL } from '../shared/LIGHT_PROTOCOL'
import { lightType } from '../shared/lightType'
import { toShade, toWhiteType, whiteTypes } from '../shared/ModeLamp'
import type { Tabs } from '../shared/settings'

const channels = ['channel0', 'channel1'] as const
const minLevel = 25
const maxLevel = 255

/** A light's level as a part of its range, from 0 to 1. */
const toPart = (level: number): number => Math.min(Math.max((level - minLevel) / (maxLevel - minLevel), 0), 1)
const toLevel = (part: number): number => Math.round(minLevel + part * (maxLevel - minLevel))

interface Levels {
  channel0: number
  channel1: number
}
/** The levels of the cold and the warm light, for a brightness in percent and a white from warm (0) to cold (100). */
export function toLevels(brightness: number, white: number): Levels {
  const getShare = (own: number) => toLevel((brightness / 100) * Math.min(1, own / 50))
  return { channel0: getShare(white), channel1: getShare(100 - white) }
}
/** The reverse of `toLevels`. A lamp at its lowest levels has no white. */
export function readLevels({ channel0, channel1 }: Levels): { brightness: number; white?: number } {
  const [cold, warm] = [toPart(channel0), toPart(channel1)]
  const bright = Math.max(cold, warm)
  return { brightness: 100 * bright, ...(bright && { white: Math.round(50 + (50 * (cold - warm)) / bright) }) }
}

/**
 * A lamp with a cold and a warm light. Pages show brightness and warmth; the lamp gets a level for each of its two lights.
 */
export class TWO_COLOR_CEILING_LIGHT_PROTOCOL extends LIGHT_PROTOCOL {
  /**
   * The shown white, and the one that the user has set but the lamp hasn't reported yet. They are kept, because the white
   * can't be calculated exactly from dimmed levels.
   */
  private white = 50
  private asked?: number | undefined

  protected override get switchKey() {
    return 'state'
  }
  private get levels(): Levels {
    const readLevel = (channel: keyof Levels) => Math.max(minLevel, toNumber(this.params[channel], maxLevel))
    return { channel0: readLevel('channel0'), channel1: readLevel('channel1') }
  }
  override updateParams(params: Params, source?: UpdateSource | false): void {
    super.updateParams(params, source)
    const { brightness, white = this.white } = readLevels(this.levels)
    const matchesLevels = (one: number) => {
      const made = toLevels(brightness, one)
      return channels.every((channel) => Math.abs(made[channel] - this.levels[channel]) <= 1)
    }
    if (this.asked !== undefined && matchesLevels(this.asked)) {
      this.white = this.asked
      this.asked = undefined
    } else if (!matchesLevels(this.white)) this.white = white
  }
  isNightLight(): boolean {
    return channels.every((channel) => this.levels[channel] <= minLevel)
  }
  getNightLightParams(): Params {
    return { channel0: minLevel, channel1: minLevel }
  }
  getTabs(): Tabs {
    return {
      white: {
        brightness: Math.max(1, Math.round(readLevels(this.levels).brightness)),
        value: this.white,
        toParams: (_, { brightness, value }) => {
          this.asked = value
          return toLevels(brightness, value)
        },
      },
    }
  }
}

const types = { cold: whiteTypes.TYPE_COLD, middle: whiteTypes.TYPE_MIDDLE, warm: whiteTypes.TYPE_WARM }
type WhiteName = keyof typeof types
/** The name of a white that is given from warm (0) to cold (100). */
const toName = (shade: number): WhiteName =>
  (Object.keys(types) as WhiteName[]).find((name) => types[name] === toWhiteType(shade))!

/** The lamp's params for one of its whites. */
function getWhiteParams(_key: string, value: number | string, type: string): Params {
  if (!Object.hasOwn(types, type)) return {}
  const level = String(value)
  return { channel0: type === 'warm' ? '0' : level, channel1: type === 'cold' ? '0' : level, type }
}

/** A lamp with three whites. */
export class CEILING_LIGHT_PROTOCOL extends LIGHT_PROTOCOL {
  protected override get switchKey() {
    return 'state'
  }
  private get level(): number {
    return Math.max(toNumber(this.params['channel0']), toNumber(this.params['channel1'])) || maxLevel
  }
  private get type(): WhiteName {
    return Object.hasOwn(types, this.params['type']) ? this.params['type'] : 'middle'
  }
  private toParams(level: number, type: WhiteName): Params {
    return this.thing.template.protocolTemplate.getValueParams!('channel0', level, type)
  }
  getTabs(): Tabs {
    return {
      white: {
        brightness: this.level,
        range: [minLevel, maxLevel],
        value: toShade(types[this.type]),
        isOneOfThree: true,
        toParams: (_, { brightness, value }) => this.toParams(brightness, toName(value)),
      },
    }
  }
}

const levels = {
  minValue: { channel0: minLevel, channel1: minLevel },
  maxValue: { channel0: maxLevel, channel1: maxLevel },
}

export default [
  lightType({
    uiid: 45,
    name: 'Ceiling light, three whites',
    lamp: 'ceiling',
    page: 'Uiid45_NewTopTemplateLight_DetailScreen',
    protocol: { creator: reuse(CEILING_LIGHT_PROTOCOL), ...levels, getValueParams: getWhiteParams },
    key: 'state',
    timers: stateTimers,
  }),
  lightType({
    uiid: 52,
    name: 'Ceiling light, warm and cold',
    lamp: 'ceiling',
    page: 'Uiid52_DoubleTopTemplateLight_DetailScreen',
    protocol: {
      creator: reuse(TWO_COLOR_CEILING_LIGHT_PROTOCOL),
      ...levels,
      getValueParams: (key: string, value: unknown): Params => ({ [key]: value }),
    },
    key: 'state',
    timers: stateTimers,
    scenes: later(async () => (await import('./scenes')).ceilingTasks),
    features: ['TIME_ZONE'],
  }),
]
