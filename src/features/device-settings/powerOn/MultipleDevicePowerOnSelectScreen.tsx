import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { PowerOn } from '../../../things/kits/channelSwitch/records'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { leave } from '../../../ui/page/leaving'
import { sendSetting } from '../../../things/settings/sendSetting'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { forChannels, isEdited, useEdits, withEdits } from './channelEdits'
import { DelaySwitchRow, DelayTimeRow } from './DelayRows'
import { createPowerOn, getChoices, getPowerOnListPath, names, readChannels, readDelay } from './powerOn'

/** What each channel does when the device gets power again. */
export default observer(function MultipleDevicePowerOnSelectScreen({
  navigation,
  route,
}: ScreenProps<'MultipleDevicePowerOnSelectScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const { isSupportStartUpWithDelay: withDelay } = route.params
  const [edits, edit] = useEdits<PowerOn>()
  const channels = forChannels(thing, readChannels(thing), createPowerOn)
  /** What the page shows of a channel that has told no delay yet is what the device gets. */
  const complete = (channel: PowerOn): PowerOn => (withDelay ? { ...channel, ...readDelay(channel) } : channel)

  const save = () => {
    const current = findCurrent(thing) ?? thing
    const configure = withEdits(readChannels(current), edits, createPowerOn).map((channel) =>
      edits[channel.outlet] ? complete(channel) : channel,
    )
    const options = { lan: getPowerOnListPath(current), withoutBroad: true, onSuccess: () => leave(navigation) }
    return sendSetting(current, { configure }, options)
  }
  const isChanged = channels.some((channel) => isEdited(complete(channel), edits[channel.outlet]))
  useHeader(navigation, I18n.t('ENERGIZING_STATE'), I18n.t('SAVE'), save, isChanged)

  const drawState = (known: PowerOn, name: string, title = name) => {
    const { outlet, startup } = { ...known, ...edits[known.outlet] }
    const choose = async () => {
      const choices = getChoices(thing, route.params, known.startup)
        .filter((id) => id !== 'diy')
        .map((id) => ({ id, name: I18n.t(names[id]!) }))
      const next = await chooseInSheet({ title, choices, picked: startup })
      if (next) edit(outlet, { startup: next })
    }
    return (
      <Row key={outlet} name={name} value={I18n.t(names[startup] ?? names['off']!)} onPress={() => void choose()} />
    )
  }
  const nameOf = ({ outlet }: PowerOn) => DeviceHelper.getDeviceChannelName(thing, outlet)

  if (!withDelay)
    return (
      <Page>
        <Group note={I18n.t('ENERGIZING_STATE_BOTTOM_SUMMARY')}>
          {channels.map((channel) => drawState(channel, nameOf(channel)))}
        </Group>
      </Page>
    )
  return (
    <Page>
      {channels.map((channel, index) => {
        const { outlet } = channel
        const delay = readDelay({ ...channel, ...edits[outlet] })
        const props = { navigation, delay, outlet, onChange: (change: Partial<PowerOn>) => edit(outlet, change) }
        return (
          <Group
            key={outlet}
            title={nameOf(channel)}
            note={index === channels.length - 1 && I18n.t('POWER_DELAY_DESC')}
          >
            {drawState(channel, I18n.t('POWER_ON_STATE'), nameOf(channel))}
            <DelaySwitchRow {...props} />
            {delay.enableDelay === 1 && <DelayTimeRow {...props} />}
          </Group>
        )
      })}
    </Page>
  )
})
