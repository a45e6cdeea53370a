import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Pulse } from '../../../things/kits/channelSwitch/records'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { leave } from '../../../ui/page/leaving'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { forChannels, isEdited, useEdits, withEdits } from '../powerOn/channelEdits'
import { HelpLink } from './HelpLink'
import { createPulse, getPulsesPath, readPulses, toInchingParams } from './inching'
import { InchingStateRow, InchingTimeRow } from './InchingRows'

/** Lets each channel go back by itself after a moment. */
export default observer(function MultiInchingScreen({ navigation, route }: ScreenProps<'MultiInchingScreen'>) {
  const { supportAction, supportHour } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const [edits, edit] = useEdits<Pulse>()
  const channels = forChannels(thing, readPulses(thing), createPulse)

  const save = () => {
    const current = findCurrent(thing) ?? thing
    const pulses = withEdits(readPulses(current), edits, createPulse)
    return sendSetting(current, toInchingParams(current, { pulses }), {
      lan: getPulsesPath(current),
      withoutBroad: true,
      onSuccess: () => leave(navigation),
    })
  }
  const isAlone = channels.length === 1
  const plainNote = isAlone ? 'WHEN_INCHING_MODE' : 'INCHING_SETTING_TOP_TEXT'
  const note = supportAction ? 'INCHING_ACTION_NOTE' : plainNote
  const isChanged = channels.some((channel) => isEdited(channel, edits[channel.outlet]))
  useHeader(navigation, I18n.t('INCHING_SETTING'), I18n.t('SAVE'), save, isChanged)
  return (
    <Page bottom={<HelpLink navigation={navigation} />}>
      <Group note={I18n.t(note)}>
        {channels.flatMap((channel) => {
          const { outlet, pulse, width, switch: state } = { ...channel, ...edits[channel.outlet] }
          const isOn = pulse === 'on'
          return [
            <Row
              key={outlet}
              name={isAlone ? I18n.t('INCHING_SETTING') : DeviceHelper.getDeviceChannelName(thing, outlet)}
              on={isOn}
              onToggle={(next) => edit(outlet, { pulse: next ? 'on' : 'off' })}
            />,
            isOn && (
              <InchingTimeRow
                key={`time ${outlet}`}
                {...{ navigation, outlet, supportHour }}
                time={width}
                onChange={(time) => edit(outlet, { width: time })}
              />
            ),
            isOn && supportAction && (
              <InchingStateRow
                key={`state ${outlet}`}
                state={state}
                onChange={(next) => edit(outlet, { switch: next })}
              />
            ),
          ]
        })}
      </Group>
    </Page>
  )
})
