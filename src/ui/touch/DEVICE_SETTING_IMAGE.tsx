import { Check, ChevronRight, Info, TriangleAlert, X } from '../icons'
import { LanControlOffPicture, mark, paint, paintArrow } from './drawings'
import { TickBox, TickCircle, Toggle } from './marks'
import type { Drawing } from './QXImage'

/** Lets screen readers read a picture as a check box. */
const chosen = (isOn: boolean) => ({ state: { role: 'checkbox', 'aria-checked': isOn } }) as const

/** The pictures of setting rows. */
export const DEVICE_SETTING_IMAGE = {
  /** Arrow at the end of a row; `TEXT_ARROW` is the one after a text. */
  ITEM_ARROW: paintArrow('placeholderColor'),
  TEXT_ARROW: paint(ChevronRight, 'placeholderColor'),
  ITEM_SWITCH_ON: mark(Toggle, true),
  ITEM_SWITCH_OFF: mark(Toggle, false),
  /** The picture of the dialog that says that local control is off; `MDNS_LAN_OFF_ICON` is a cross for it. */
  MDNS_LAN_OFF_BG: LanControlOffPicture,
  MDNS_LAN_OFF_ICON: paint(X, 'descColor'),
  RIGHT_ARROW_SELECT: paintArrow('highLightTextColor'),
  RIGHT_ARROW_UNSELECT: paintArrow('placeholderColor'),
  CIRCLE_SELECT: mark(TickCircle, true),
  CIRCLE_UNSELECT: mark(TickCircle, false),
  ITEM_SELECT: Object.assign(paint(Check, 'highLightTextColor'), chosen(true)),
  ITEM_UNSELECT: Object.assign(() => null, chosen(false)),
  ICON_WARN: paint(TriangleAlert, 'tipsTextColor'),
  ICON_SERIOUS_WARNING: paint(TriangleAlert, 'errorTextColor'),
  ICON_CHECKABLE: mark(TickBox, false),
  ICON_TIP: paint(Info, 'placeholderColor'),
} satisfies Record<string, Drawing>
