import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { Accessory, SubDevMap } from './protocol'

export const maxAccessories = 16

const translateAll = (keys: readonly TextKey[]) => keys.map((key) => I18n.t(key))

/** The choices for each setting of the host. The doorbell stores the index of the chosen one. */
export const optionLists = {
  volume: () => translateAll(['DOORBELL_VOLUME_OFF', 'LOW', 'MEDIUM', 'HIGHT']),
  count: () => translateAll(['DOORBELL_ONCE', 'DOORBELL_TWICE', 'DOORBELL_THRICE']),
  terminal: () => translateAll(['DOORBELL_HOST', 'DOORBELL_PHONE', 'DOORBELL_BOTH']),
  bell: () => Array.from({ length: 10 }, (_, index) => I18n.t('DOORBELL_BELL', { number: index + 1 })),
}
export type OptionKey = keyof typeof optionLists

export const DoorbellUtils = {
  /** The accessories as a list, in the order in which they joined. */
  getSortSubDevMap: (subDevMap: SubDevMap): Accessory[] =>
    Object.entries(subDevMap)
      .map(([key, data]) => ({ ...data, key }))
      .sort((a, b) => a.key.localeCompare(b.key, 'en', { numeric: true })),

  /** "3 accessories", for lists. */
  getListItemDes: (subDevMap: SubDevMap): string =>
    I18n.t('DOORBELL_ACCESSORIES', { number: Object.keys(subDevMap).length }),

  /** The kind of an accessory in words. */
  getKind: ({ type }: Accessory): string => I18n.t(type === 1 ? 'DOORBELL_KIND_ALERT' : 'DOORBELL_KIND_RING'),
  /** The name that the user has given an accessory, else its kind and number. */
  getName: (thing: Thing, one: Accessory, place: number): string =>
    thing.tags.subDevNames?.[one.key] || `${DoorbellUtils.getKind(one)} ${place + 1}`,

  /** Four hexadecimal digits for each character, as the host reads texts. */
  str2Unicode: (text: string): string =>
    Array.from({ length: text.length }, (_, index) => text.charCodeAt(index).toString(16).padStart(4, '0')).join(''),
  /** Reverses `str2Unicode`. */
  unicode2Str: (code: string): string =>
    (code.match(/[\da-f]{4}/gi) ?? []).map((digits) => String.fromCharCode(Number.parseInt(digits, 16))).join(''),
}
