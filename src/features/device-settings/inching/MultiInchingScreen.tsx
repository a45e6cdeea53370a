/*
 * Shows a group of rows for each channel and collects the changes in one draft until the user
 * saves. The rows call `edit`, which changes the entry of one outlet in the draft, and
 * `getChannels` combines the device with that draft for the next render. The page gets its own
 * `isChanged` in place of the draft's, because entries can differ in a mark that the user never
 * sees.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { isSame } from '../../../things/changes/mergeEdits'
import type { Pulse } from '../../../things/kits/channelSwitch/records'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { type ChannelEntry, editChannel, getChannels } from '../../../things/settings/channelEntries'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { HelpLink } from './HelpLink'
import { pulsesOf } from './inching'
import { InchingStateRow, InchingTimeRow } from './InchingRows'

/** What the page shows: a channel that was never reported looks like one whose inching is off. */
const toShown = (entries: readonly ChannelEntry<Pulse>[]) => entries.map(({ isUnreported: _, ...shown }) => shown)

/** Sets inching for each channel: it switches back by itself after a short time. */
export default observer(function MultiInchingScreen({ navigation, route }: ScreenProps<'MultiInchingScreen'>) {
  const { supportAction, supportHour } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => pulsesOf(thing))
  // Callers pass just the field that changes. Switching inching off therefore sends no new width
  // along with it.
  const edit = (outlet: number, change: Partial<Pulse>) => editChannel(draft, outlet, change)
  const channels = getChannels(thing, draft)
  // Both sides lose `isUnreported` before the comparison. An entry that differs from the known one
  // in nothing but this mark doesn't count as a change.
  const isChanged = !isSame(toShown(draft.value), toShown(pulsesOf(thing).getKnown()))
  // A lone channel takes the page title as its row name, and its note speaks of the device instead
  // of a channel.
  const isAlone = channels.length === 1
  const plainNote = isAlone ? 'WHEN_INCHING_MODE' : 'INCHING_SETTING_TOP_TEXT'
  // The note about choosing a state wins over the plain ones. It is shown once, below the last
  // group.
  const note = supportAction ? 'INCHING_ACTION_NOTE' : plainNote
  const title = I18n.t(supportAction ? 'INCHING_BACK' : 'INCHING_SETTING')
  return (
    <Page
      navigation={navigation}
      title={title}
      draft={{ isChanged, save: () => draft.save() }}
      bottom={<HelpLink navigation={navigation} />}
    >
      {channels.map(({ outlet, pulse, width, switch: state }, place) => {
        // Time and state rows appear while inching is on in the draft, so they come and go with
        // the toggle before anything is saved.
        const isOn = pulse === 'on'
        return (
          <Group key={outlet} note={place === channels.length - 1 && I18n.t(note)}>
            <Row
              name={isAlone ? title : DeviceHelper.getDeviceChannelName(thing, outlet)}
              on={isOn}
              onToggle={(next) => edit(outlet, { pulse: next ? 'on' : 'off' })}
            />
            {isOn && (
              <InchingTimeRow
                {...{ navigation, outlet, supportHour }}
                time={width}
                onChange={(time) => edit(outlet, { width: time })}
              />
            )}
            {isOn && supportAction && (
              <InchingStateRow state={state} onChange={(next) => edit(outlet, { switch: next })} />
            )}
          </Group>
        )
      })}
    </Page>
  )
})
