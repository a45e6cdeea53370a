import { later } from '../../../things/templates/later'
import { stateTimers } from '../../../things/kits/timers'
import { reuse } from '../../../things/templates/creators'
import type { Params } from '../../../things/templates/template'
import { LIGHT_PROTOCOL } from '../shared/LIGHT_PROTOCOL'
import { lightType } from '../shared/lightType'
import { whiteShades, whiteTypes } from '../shared/ModeLamp'
import type { Tabs } from '../shared/settings'

const least = 25
const most = 255

const toPart = (level: number): number => Math.min(Math.max((level - least) / (most - least), 0), 1)
const toLevel = (part: number): number => Math.round(least + part * (most - least))

/** A cold and a warm light in one lamp. People think of how bright and how warm it is; the lamp, of two levels. */
export class TWO_COLOR_CEILING_LIGHT_PROTOCOL extends LIGHT_PROTOCOL {
  protected override get switchKey() {
    return 'state' as const
  }
  private get parts(): readonly [cold: number, warm: number] {
    const { channel0 = most, channel1 = most } = this.params
    return [toPart(Number(channel0)), toPart(Number(channel1))]
  }
  isNightLight(): boolean {
    return this.parts.every((part) => part === 0)
  }
  getNightLightParams(): Params {
    return { channel0: least, channel1: least }
  }
  getTabs(): Tabs {
    const [cold, warm] = this.parts
    const bright = Math.max(cold, warm)
    return {
      white: {
        brightness: Math.max(1, Math.round(100 * bright)),
        value: bright ? Math.round(50 + (50 * (cold - warm)) / bright) : 50,
        toParams(_, { brightness, value }) {
          const part = brightness / 100
          const share = (own: number) => toLevel(part * Math.min(1, own / 50))
          return { channel0: share(value), channel1: share(100 - value) }
        },
      },
    }
  }
}

const types = { cold: whiteTypes.TYPE_COLD, middle: whiteTypes.TYPE_MIDDLE, warm: whiteTypes.TYPE_WARM }
type WhiteName = keyof typeof types

/** What the lamp gets for one of its whites. */
function getWhiteParams(_key: string, value: number | string, type: string): Params {
  if (!(type in types)) return {}
  const level = String(value)
  return { channel0: type === 'warm' ? '0' : level, channel1: type === 'cold' ? '0' : level, type }
}

/** One of three whites, and how bright. */
export class CEILING_LIGHT_PROTOCOL extends LIGHT_PROTOCOL {
  protected override get switchKey() {
    return 'state' as const
  }
  private get level(): number {
    return Math.max(Number(this.params['channel0'] ?? 0), Number(this.params['channel1'] ?? 0)) || most
  }
  private get type(): WhiteName {
    return this.params['type'] in types ? this.params['type'] : 'middle'
  }
  private toParams(level: number, type: WhiteName): Params {
    return this.thing.template.protocolTemplate.getValueParams!('channel0', level, type)
  }
  getColdWarmType(): number {
    return types[this.type]
  }
  toWhiteType(type: number): Params {
    const name = (Object.keys(types) as WhiteName[]).find((one) => types[one] === type)!
    return this.toParams(this.level, name)
  }
  getTabs(): Tabs {
    return {
      white: {
        brightness: this.level,
        range: [least, most],
        shade: whiteShades[this.getColdWarmType()],
        toParams: (_, { brightness }) => this.toParams(brightness, this.type),
      },
    }
  }
}

const levels = {
  minValue: { channel0: least, channel1: least },
  maxValue: { channel0: most, channel1: most },
}
const timers = { ...stateTimers, forbiddenDuration: true }

export default [
  lightType({
    uiid: 45,
    name: 'Ceiling light, three whites',
    lamp: 'ceiling',
    page: 'Uiid45_NewTopTemplateLight_DetailScreen',
    protocol: { creator: reuse(CEILING_LIGHT_PROTOCOL), ...levels, getValueParams: getWhiteParams },
    key: 'state',
    timers,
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
    timers,
    scenes: later(async () => (await import('./scenes')).ceilingTasks),
    features: ['TIME_ZONE'],
  }),
]
