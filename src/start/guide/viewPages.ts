/*
 * Joins text keys, colours and drawings into the pages of the introduction. Keys and colours are
 * fixed, while texts and sizes are worked out at each call.
 */
import { Size } from '../../core/look/measures'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { bottomImage, brandGreen, centerImages, type Picture } from './pictures'

/**
 * The position of a row chooses its drawing in `centerImages`, so a fifth row needs a fifth
 * drawing; the `!` below would hide its absence from the type check.
 */
const pages = [
  ['PAGE_ONE_TITLE', 'PAGE_ONE_DES', '#093f76'],
  ['PAGE_TWO_TITLE', 'PAGE_TWO_DES', '#14996e'],
  ['PAGE_THREE_TITLE', 'PAGE_THREE_DES', '#f0961c'],
  ['PAGE_FOUR_TITLE', 'PAGE_FOUR_DES', '#680894'],
] as const satisfies readonly (readonly [TextKey, TextKey, string])[]

/** A page of the introduction for new users. */
export interface ViewPage {
  id: number
  title: string
  des: string
  centerImage: Picture
  bottomImage: Picture
  titleStyle: { fontSize: number; color: string }
  desStyle: { fontSize: number; color: string }
}

/**
 * One component shared by the pages, so its type stays the same from call to call.
 */
const horizon = bottomImage(brandGreen)

/** The first-launch pages in the language of this moment. */
export function getViewPageConfig(): ViewPage[] {
  return pages.map(([title, des, color], index) => ({
    id: index + 1,
    title: I18n.t(title),
    des: I18n.t(des),
    centerImage: centerImages[index]!,
    bottomImage: horizon,
    titleStyle: { fontSize: Size(69), color },
    desStyle: { fontSize: Size(36), color: '#999999' },
  }))
}
