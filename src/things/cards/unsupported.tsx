import { I18n } from '../../core/texts/I18n'
import { getTypesState } from '../plugins/pluginTypes'
import type { ListItemTemplate } from '../templates/template'
import { StatusDeviceCard } from './cards'
import { SwitchRowListItemComponent } from './rows'

/** As long as not all types are known, a plug-in may still serve it. */
const getStatusText = () => (getTypesState() === 'there' ? I18n.t('DEVICE_NOT_SUPPORT_TITLE') : '')

/** How a device looks that this build knows nothing of: it is named and can be opened, no more. */
export const unsupportedItems: ListItemTemplate = {
  listItemComponent: (thing, navigation) => <StatusDeviceCard {...{ thing, navigation, getStatusText }} />,
  standaloneRowListItemComponent: (thing, navigation) => (
    <SwitchRowListItemComponent {...{ thing, navigation, getStatusText }} />
  ),
}
