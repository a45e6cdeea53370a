/*
 * The page takes one stored record of slots per mount and draws what is known of it through
 * `PanelScreen`. A press then follows one of two paths: an idle slot leads to the page of
 * candidates, a filled one to a sheet whose only choice removes it. Removal goes through the same
 * record's `change`, so reading and writing share one source. With no known slots, an empty state
 * takes the place of the picture.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { QuietButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { PanelScreen } from './PanelScreen'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL, type Slot } from './protocol'
import { useScenes } from './useScenes'
import { describeWidget, isIdle, removeWidget, slotsOf } from './widgets'

/** Shows the panel's screen. A press on a place adds or removes an entry. */
export default observer(function DisplayComponentScreen(props: ScreenProps<'DisplayComponentScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // The initialiser runs only on the first render, so every later render and press works with the
  // same record object.
  const [stored] = useState(() => slotsOf(thing))
  useScenes()
  const slots = stored.getKnown()
  const openCandidates = () => navigation.push('AddDisplayComponentScreen', { thing })
  const pressSlot = async (slot: Slot, place: number) => {
    if (isIdle(slot)) return openCandidates()
    const choices = [{ id: 'remove', name: I18n.t('WIDGET_REMOVE'), danger: true }]
    // With a single choice in the sheet, a truthy answer can only mean removal. The new list is
    // worked out from the `fresh` one handed in, not from the `slots` on the screen, which may
    // have aged while the sheet was open.
    if (await chooseInSheet({ title: describeWidget(slot).name, choices }))
      await stored.change((fresh) => removeWidget(fresh, place, slot))
  }
  // `every` is also true for an empty list, but the note that uses it is drawn only if there are
  // slots.
  const isEmpty = slots.every(isIdle)
  return (
    <Page
      navigation={navigation}
      title={I18n.t('PANEL_WIDGETS')}
      bottom={slots.some(isIdle) && <QuietButton name={I18n.t('ADD_WIDGETS')} onPress={openCandidates} />}
    >
      {slots.length ? (
        <>
          <PanelScreen
            slots={slots}
            wallpaperId={stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)?.wallpaperId ?? 1}
            onPress={(slot, place) => void pressSlot(slot, place)}
          />
          <QXText role="note" style={{ textAlign: 'center' }}>
            {I18n.t(isEmpty ? 'ADD_WIDGETS_CONTROL_PANEL' : 'WIDGETS_NOTE')}
          </QXText>
        </>
      ) : (
        <EmptyState drawing="noDevices" title={I18n.t('WIDGETS_UNKNOWN')} desc={I18n.t('WIDGETS_UNKNOWN_DESC')} />
      )}
    </Page>
  )
})
