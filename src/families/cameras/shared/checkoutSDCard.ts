import { LogUtil } from '../../../core/log/LogUtil'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import type { Thing } from '../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'

/** What a camera reports about its card. */
interface CardReport {
  state?: number
  total?: number | string
  free?: number | string
}
/** A camera's storage card, as the pages show it. */
export interface CardRecord {
  total: number | string
  free: number | string
  /** The card's state in words. Absent for cameras that only report the card's size. */
  status?: string
  /** See `cardStates`; 2 and 3 are faulty. */
  state?: number
  /** Set for a small card. */
  lessSize?: '' | '2G' | '8G'
  lessSizeText?: string
  /** The status is to be shown as a fault. */
  errorText?: boolean
}

/** States that cameras report. `none`: no card, or it can't be read. `formatting`: the card is being formatted. */
export const cardStates = { fine: 0, none: 1, formatting: 4 } as const
const stateTexts: Record<number, TextKey> = {
  1: 'TFCARD_STATUS_OF_ERROR',
  2: 'SD_STATUS_2',
  3: 'SD_STATUS_1',
  4: 'SD_FORMATEING',
}
const noSizes = { total: '-', free: '-' }
/** The record of a card that can't be used. */
const broken = (state: number): CardRecord => ({
  ...noSizes,
  status: I18n.t(stateTexts[state]!),
  state,
  errorText: true,
})

/** Says whether a card of this size is too small. */
function findShortage(total: string | number): Pick<CardRecord, 'lessSize' | 'lessSizeText'> {
  const size = Number.parseFloat(String(total))
  if (size < 2) return { lessSize: '2G', lessSizeText: I18n.t('SD_LESSSIZE_2G') }
  return size < 8 ? { lessSize: '8G', lessSizeText: I18n.t('SD_LESSSIZE_8G') } : { lessSize: '', lessSizeText: '' }
}

/** Translates a camera's report on its storage card for the pages. */
export function checkoutSDCard({ state = 0, total = 0, free = 0 }: CardReport, thing: Thing): CardRecord {
  try {
    const [all, left] = [total, free].map(CommonUtils.TFCardMemoryTranslate) as [string | number, string | number]
    const sizes = { total: all, free: left }
    if (!DeviceFunctionCreator.isSupportCameraSDCardStatus(thing)) return sizes
    if (state === cardStates.formatting) return { ...broken(state), ...sizes }
    if (state === cardStates.fine && !all) return broken(cardStates.none)
    if (state !== cardStates.fine) return broken(state in stateTexts ? state : cardStates.none) // others may come with newer cameras
    const shortage = findShortage(all)
    const status = I18n.t(shortage.lessSize ? 'SD_STATUS_3' : 'TFCARD_STATUS_OF_NORMAL')
    return { ...sizes, status, state, ...shortage, errorText: Boolean(shortage.lessSize) }
  } catch (error) {
    LogUtil.error('checkoutSDCard ', (error as Error).message)
    return broken(cardStates.none)
  }
}
