import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'
import { I18n } from '../../core/texts/I18n'
import { EmptyState } from '../../ui/small/EmptyState'
import { homeStore } from '../model/HomeStore'
import { ThingsStore } from '../model/ThingsStore'

interface Props extends ComponentProps<typeof EmptyState> {
  /** The home whose devices the list shows. */
  homeId?: string
}

/** Shown in place of an empty list of devices. It says "none" only once the whole home is loaded. */
export const NoDevices = observer(function NoDevices({ homeId = homeStore.currentHome.id, ...none }: Props) {
  const isWhole = homeId !== homeStore.currentHome.id || ThingsStore.isShownWhole
  return isWhole ? <EmptyState {...none} /> : <EmptyState title={I18n.t('HOME_PARTLY_LOADED')} />
})
