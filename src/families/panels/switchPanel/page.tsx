/*
 * Builds the page of a switch panel on the shared page for several channels, with the readings and
 * the notice about a silent source on top and a thermostat button for owners. Each visit also
 * starts one attempt in the background to give the panel a city.
 */
import { useEffect } from 'react'
import { I18n } from '../../../core/texts/I18n'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { isOwners } from '../../../things/settings/deviceRows'
import { Thermometer } from '../../../ui/icons'
import { miravoIndexSetGeo } from './miravoIndexSetGeo'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL, isOwnPanel } from './protocol'
import { SilentSource } from './SilentSource'
import { PanelReadings } from './status'
import { hasTask } from './task'

/** The button that opens the thermostat, for the panel's owner. */
function getThermostatEntry(thing: Thing, navigation: ScreenNavigation): DetailBarEntry[] {
  const protocol = stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)
  if (!protocol || !isOwners(thing)) return []
  // Whether there is a task is decided on the press, so a device chosen since the button was drawn
  // counts. Without one, the user gets to the choice of a device first.
  const openThermostat = () =>
    hasTask(protocol)
      ? navigation.push('HMIThermostatDetailScreen', { thing })
      : navigation.push('SelectTaskDevice', { thing, opens: true })
  return [{ source: Thermometer, text: I18n.t('THERMOSTAT'), onPress: openThermostat }]
}

const PanelTop = ({ thing }: { thing: Thing }) => (
  <>
    <PanelReadings thing={thing} />
    <SilentSource thing={thing} />
  </>
)
/**
 * Created once, outside the render: a new component type on each render would make React mount the
 * whole page again and lose its state.
 */
const Panel = multipleChannelDetail({ Top: PanelTop, getFirstEntries: getThermostatEntry, hasOneForAll: true })

/** The page of a switch panel: its two switches, its readings and its thermostat. */
export default function SwitchPanelPage(props: ScreenProps<any>) {
  const panel = props.route.params?.thing as Thing | undefined
  // `void` keeps the promise from being returned, as React would take it for a cleanup function. A
  // panel that is offline at this moment isn't tried again until the page is next mounted.
  useEffect(() => void (panel?.online && isOwnPanel(panel) && miravoIndexSetGeo(panel)), []) // oxlint-disable-line react/exhaustive-deps -- once for each visit
  return <Panel {...props} />
}
