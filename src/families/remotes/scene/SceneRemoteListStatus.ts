import { I18n } from '../../../core/texts/I18n'
import { getPress } from '../../../things/kits/readings/states'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { M2_PROTOCOL } from './protocol'

/** The last press in words. Button 0 and press 0 are as good as all others. */
export const SceneRemoteListStatus = {
  getStatusText(thing: Thing): string {
    const press = getPress(stateOf(thing, M2_PROTOCOL)?.key ?? null)
    return press ? I18n.t(press) : ''
  },
  getRowStatusText(thing: Thing): string {
    const { outlet, actionTime = '' } = stateOf(thing, M2_PROTOCOL) ?? {}
    const name = outlet === undefined ? '' : (thing.tags.channelName[outlet]?.name ?? '')
    return [name, SceneRemoteListStatus.getStatusText(thing), actionTime].join(' ')
  },
}
