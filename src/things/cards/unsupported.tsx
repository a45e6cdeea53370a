import { I18n } from '../../core/texts/I18n'
import { getTypesState } from '../plugins/pluginTypes'
import type { ListItemTemplate } from '../templates/template'
import { StatusDeviceCard } from './cards'
import { SwitchRowListItemComponent } from './rows'

/** Says "not supported" only once all types are known: until then a plug-in may still serve the device. */
const getStatusText = () => (getTypesState() === 'there' ? I18n.t('DEVICE_NOT_SUPPORT_TITLE') : '')

/** How lists show a device of an unknown type: with its name, and it can be opened. */
export const unsupportedItems: ListItemTemplate = {
  listItemComponent: (thing, navigation) => <StatusDeviceCard {...{ thing, navigation, getStatusText }} />,
  standaloneRowListItemComponent: (thing, navigation) => (
    <SwitchRowListItemComponent {...{ thing, navigation, getStatusText }} />
  ),
}
