import { observable, runInAction } from 'mobx'
import type { Slots } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { TriangleAlert } from '../../../ui/icons'

/** Number of scenes with an action that its device no longer accepts. `followMisfits` counts them after the first page. */
const misfits = observable({ count: 0, homeId: '' })
export const setMisfits = (count: number): void =>
  runInAction(() => void Object.assign(misfits, { count, homeId: homeStore.currentHome.id }))

/** The warning about scenes that no longer fit their devices, as the cloud may run them at any time. */
export const getMisfitNotice: Slots['homeNotices'] = () =>
  misfits.count && misfits.homeId === homeStore.currentHome.id
    ? {
        icon: TriangleAlert,
        text: I18n.t('SCENES_MISFIT'),
        isWarning: true,
        action: I18n.t('SCENES_CHANGE'),
        onPress: () => void import('../../../things/scenes/adaptScenes').then(({ offerToAdapt }) => offerToAdapt()),
      }
    : undefined
