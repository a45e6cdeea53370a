/*
 * Maps captions to functions that each open one remote page with the params its route needs: a
 * thing fetched by its name and, for some routes, an outlet or a title.
 */
import { I18n } from '../../../core/texts/I18n'
import type { Shots } from '../../../ui/gallery/shots'

export default {
  'Remotes of a switch': ({ open, thing }) =>
    open('RemoteControlScreen', { thing: thing('Wardrobe light'), outlet: 0 }),
  'Remotes of a dimmer': ({ open, thing }) =>
    open('RemoteSubDeviceScreen', { thing: thing('Hall dimmer'), name: I18n.t('REMOTE_SUB_DEVICES') }),
  'Remotes joining': ({ open, thing }) => open('RemoteSubDeviceAddScreen', { thing: thing('Hall dimmer') }),
  'Remotes: key history': ({ open, thing }) => open('UIID174_M2_KeyHistoryScreen', { thing: thing('Scene remote') }),
} satisfies Shots
