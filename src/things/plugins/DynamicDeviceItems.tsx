import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../core/module'
import { I18n, writeNumber, writePercent } from '../../core/texts/I18n'
import { StatusDeviceCard } from '../cards/cards'
import { joinStates, sayPart } from '../cards/joinStates'
import { SwitchRowListItemComponent } from '../cards/rows'
import type { Thing } from '../model/Thing'
import type { ListItemTemplate, Params } from '../templates/template'
import type { DynamicDeviceProtocol } from './DynamicDeviceProtocol'
import { getDynamicDeviceFunctionByKey, getOptionItemByFunctionOptionKey } from './functions/DynamicDeviceFunctions'
import { getLabel } from './functions/labels'
import type { FunctionEntry, FunctionModel } from './functions/model'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
}

/** Whether the device is shown as a row or as a card: a plug-in can hide its state in either. */
type Place = 'showOnListItem' | 'showOnPalaceItem'

/** The text for a function's present value: the label of its option, or the number with its unit. */
function describe(thing: Thing, entry: FunctionEntry): string | undefined {
  const value = (thing.protocol as Params)[entry.key]
  if (value === '' || value === null || value === undefined) return undefined
  if (entry.type === 'number') {
    const amount = Number(value) / (entry.multiple ?? 1)
    return entry.unit === '%' ? writePercent(amount) : `${writeNumber(amount)}${entry.unit ?? ''}`
  }
  if (typeof value === 'boolean' && /switch/i.test(entry.key)) return I18n.t(value ? 'ON' : 'OFF')
  const option = getOptionItemByFunctionOptionKey(value, entry)
  return option && getLabel(thing.dynamicDeviceJSON, option.nameKey)
}

/** The line under the device's name, such as "On". With several switches each one is named. */
function getStatusText(thing: Thing, place: Place): string {
  const { statusFuncs } = (thing.dynamicDeviceJSON ?? {}) as FunctionModel
  const { switchFunction } = thing.protocol as unknown as DynamicDeviceProtocol
  const hidden = statusFuncs?.[place] === false || (statusFuncs?.hiddenWhenInGroup && thing.groupThing)
  const keys = hidden ? [] : (statusFuncs?.functions ?? (switchFunction ? [switchFunction.key] : []))
  const entries = keys.flatMap((key) => getDynamicDeviceFunctionByKey(key, thing.dynamicDeviceJSON) ?? [])
  const needsName = entries.filter(({ type }) => type === 'boolean').length > 1
  return joinStates(
    entries
      .map((entry) => [needsName && getLabel(thing.dynamicDeviceJSON, entry.nameKey), describe(thing, entry)])
      .flatMap(([name, state]) => (state ? [name ? sayPart(name, state) : state] : [])),
  )
}

const getItemProps = (thing: Thing, place: Place) => {
  const { switchFunction } = thing.protocol as unknown as DynamicDeviceProtocol
  return {
    toggleAble: Boolean(switchFunction),
    getStatusText: () => getStatusText(thing, place),
  }
}

/** The card of a device that a plug-in serves. */
export const DynamicDeviceGridItem = observer((props: Props) => (
  <StatusDeviceCard {...props} {...getItemProps(props.thing, 'showOnPalaceItem')} />
))
/** The row of a device that a plug-in serves. */
export const DynamicDeviceListItem = observer((props: Props) => (
  <SwitchRowListItemComponent {...props} {...getItemProps(props.thing, 'showOnListItem')} />
))

export const standaloneRowListItemComponent = (): Pick<ListItemTemplate, 'standaloneRowListItemComponent'> => ({
  standaloneRowListItemComponent: (thing, navigation) => <DynamicDeviceListItem {...{ thing, navigation }} />,
})
export const DynamicDeviceListTemplate = (): ListItemTemplate => ({
  listItemComponent: (thing, navigation) => <DynamicDeviceGridItem {...{ thing, navigation }} />,
  ...standaloneRowListItemComponent(),
})
