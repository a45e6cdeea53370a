/*
 * Builds the hub screens, which differ only in the buttons of their bar. `hubPage` keeps the parts
 * of a kind of hub, and `useOwnEntries` turns them into entries with the present state. The
 * light's button opens a sheet; the tone's button sends a command directly.
 */
import { findAsked } from '../../../connectivity/operator/presses'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { detailScreen } from '../../../things/detail/detailScreen'
import { useSheet } from '../../../things/kits/appliance/useSheet'
import type { Thing } from '../../../things/model/Thing'
import { Lightbulb, Volume2, VolumeX } from '../../../ui/icons'
import { HubStage } from './HubStage'
import { LightSheet } from './light'
import { ZIGBEE_MAIN_DEVICE_PROTOCOL } from './protocol'

/** What a hub has besides its sub-devices. */
interface Parts {
  hasLight?: boolean
  hasTone?: boolean
}

/** Buttons in the page's bar, for the hub's light and its signal tone. */
function useOwnEntries(thing: Thing, { alert }: ZIGBEE_MAIN_DEVICE_PROTOCOL, parts: Parts): DetailBarEntry[] {
  const openSheet = useSheet()
  const [asked, ask] = useAsked<'tone'>()
  // Also true while `alert` is undefined, since only "off" counts as off.
  const hasTone = alert !== 'off'
  const light: DetailBarEntry = {
    source: Lightbulb,
    text: I18n.t('HUB_LIGHT'),
    onPress: () => openSheet(I18n.t('HUB_LIGHT'), () => <LightSheet thing={thing} />),
  }
  const tone: DetailBarEntry = {
    source: hasTone ? Volume2 : VolumeX,
    text: I18n.t('HUB_TONE'),
    chosen: hasTone,
    busy: asked === 'tone',
    onPress() {
      // Read at the press, with a value already asked for going before the reported one. If "on"
      // is reported and "off" was just asked for, the next press sends "on".
      const isToneOn = (findAsked(thing, 'alert') ?? alert) !== 'off'
      void ask('tone', commandThing(thing, { alert: isToneOn ? 'off' : 'on' }))
    },
  }
  return [...(parts.hasLight ? [light] : []), ...(parts.hasTone ? [tone] : [])]
}

/**
 * Called once for each screen as the module loads. Calling it during a render would create a new
 * component each time and remount the page.
 */
const hubPage = (parts: Parts) =>
  detailScreen(ZIGBEE_MAIN_DEVICE_PROTOCOL, function HubPage({ thing, protocol }) {
    return <HubStage bar={useOwnEntries(thing, protocol, parts)} />
  })

export const PlainHubScreen = detailScreen(() => <HubStage />)
export const HubWithLightScreen = hubPage({ hasLight: true })
export const HubWithLightAndToneScreen = hubPage({ hasLight: true, hasTone: true })
