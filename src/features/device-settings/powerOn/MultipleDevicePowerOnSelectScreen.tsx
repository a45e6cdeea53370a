/*
 * Lets the user set, channel by channel, what happens when power returns, and optionally a delay.
 * Edits gather in one draft that the page saves as a whole. The channels on show are derived from
 * the device and that draft on each render, so reports that arrive meanwhile can still appear. The
 * route's abilities decide between a plain list and a group with delay rows for each channel.
 */
import { observer } from 'mobx-react-lite'
import { lookUp } from '../../../core/util/outside'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import type { PowerOn } from '../../../things/kits/channelSwitch/records'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { type ChannelEntry, editChannel, getChannels } from '../../../things/settings/channelEntries'
import { powerOnListOf, readChannels } from '../../../things/settings/powerOnList'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { DelaySwitchRow, DelayTimeRow } from './DelayRows'
import { getChoices, stateNames, readDelay } from './powerOn'

/** Chooses what each channel does when the device gets power again. */
export default observer(function MultipleDevicePowerOnSelectScreen({
  navigation,
  route,
}: ScreenProps<'MultipleDevicePowerOnSelectScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const { isSupportStartUpWithDelay: withDelay } = route.params
  // The draft holds the list for all channels, so one save covers them all.
  const draft = useDraft(() => powerOnListOf(thing))
  const channels = getChannels(thing, draft)
  /** A channel that has reported no delay yet gets the one that the page shows. */
  const edit = (channel: PowerOn, change: Partial<PowerOn>) =>
    editChannel(draft, channel.outlet, { ...(withDelay && readDelay(channel)), ...change })
  const page = { navigation, title: I18n.t('ENERGIZING_STATE'), draft }

  // `name` labels the row and `title` the sheet: in the delay layout the row says what is set,
  // while the sheet still names the channel.
  const renderState = (channel: ChannelEntry<PowerOn>, name: string, title = name) => {
    const { outlet, startup, isUnreported } = channel
    const choose = async () => {
      // Read from the device, not the draft. If it reported "stay" and the user has picked "on",
      // "stay" must still be on offer to go back to.
      const reported = readChannels(thing).find((one) => one.outlet === outlet)?.startup
      const choices = getChoices(thing, route.params, reported ?? startup)
        .filter((id) => id !== 'diy')
        .map((id) => ({ id, name: I18n.t(stateNames[id]!) }))
      // An unreported channel has nothing picked, so the sheet doesn't claim a state that the
      // device hasn't told.
      const next = await chooseInSheet({ title, choices, picked: isUnreported ? undefined : startup })
      // Without a choice the draft is left as it was.
      if (next) edit(channel, { startup: next })
    }
    // "Unknown" comes first, for a channel without a report; a reported state that has no name
    // here is written as "Off".
    const value = I18n.t(isUnreported ? 'unknow' : (lookUp(stateNames, startup) ?? stateNames['off']!))
    return <Row key={outlet} name={name} value={value} onPress={() => void choose()} />
  }
  const nameOf = ({ outlet }: PowerOn) => DeviceHelper.getDeviceChannelName(thing, outlet)

  // Without delays one row for each channel is enough, so they share a group.
  if (!withDelay)
    return (
      <Page {...page}>
        <Group note={I18n.t('ENERGIZING_STATE_BOTTOM_SUMMARY')}>
          {channels.map((channel) => renderState(channel, nameOf(channel)))}
        </Group>
      </Page>
    )
  return (
    <Page {...page}>
      {channels.map((channel, index) => {
        const { outlet } = channel
        // Fills in a delay that the channel hasn't reported, such as 500 ms and switched off, so
        // the rows below have values to show.
        const delay = readDelay(channel)
        const props = { navigation, delay, outlet, onChange: (change: Partial<PowerOn>) => edit(channel, change) }
        return (
          <Group
            key={outlet}
            title={nameOf(channel)}
            note={index === channels.length - 1 && I18n.t('POWER_DELAY_DESC')}
          >
            {renderState(channel, I18n.t('POWER_ON_STATE'), nameOf(channel))}
            <DelaySwitchRow {...props} />
            {delay.enableDelay === 1 && <DelayTimeRow {...props} />}
          </Group>
        )
      })}
    </Page>
  )
})
