import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { toNumber, toRecord, toText } from '../../../core/util/outside'
import { useDraft } from '../../../things/changes/Draft'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { toast } from '../../../ui/toasts/ToastUtil'
import { DoorbellUtils, type OptionKey, optionLists } from './DoorbellUtils'
import { type Accessory, type HostSetting, WIFI_DOORBELL_PROTOCOL } from './protocol'
import { useAccessory } from './useAccessory'
import { stateOf } from '../../../things/protocol/stateOf'

// The host is the part of the doorbell that rings in the house. Buttons and sensors are its accessories.

/** The two values of `mode`: the host speaks a text, or plays a bell. */
const byMessage = 0
const byBell = 1
/** How the host rings, as the page edits it: options by their index, and the spoken text. */
type Values = Record<OptionKey, number> & { mode: number; content: string; sound: number }

function readValues({ capability, ...setting }: HostSetting): Values {
  const mode = capability === 'message' ? byMessage : byBell
  const [message, ringer] = [toRecord(setting.message), toRecord(setting.ringer)]
  const { volume, target } = mode === byMessage ? message : ringer
  return {
    mode,
    content: DoorbellUtils.unicode2Str(toText(message['content'])),
    sound: toNumber(message['sound'], 1),
    count: toNumber(message['cycle']),
    bell: toNumber(ringer['bell']),
    volume: toNumber(volume, 2),
    terminal: toNumber(target, 2),
  }
}
function toSetting({ mode, content, sound, count, bell, volume, terminal: target }: Values): HostSetting {
  return mode === byMessage
    ? {
        capability: 'message',
        message: { content: DoorbellUtils.str2Unicode(content), sound, volume, cycle: count, target },
      }
    : { capability: 'ringer', ringer: { bell, volume, target } }
}

/** Whether a stored record is a setting. Some doorbells have also stored bells that were only played as a test. */
const isSetting = (stored: HostSetting): boolean => Boolean(stored.message ?? stored.ringer)
/** Reads and changes how the host rings for one accessory. */
const settingOf = (thing: Thing, key: string) =>
  paramsOf<Values>(
    thing,
    [key],
    (now) => {
      const own = toRecord(now.params[key])
      return readValues(isSetting(own) ? own : toRecord(stateOf(now, WIFI_DOORBELL_PROTOCOL)?.subDevMap[key]))
    },
    (next) => ({ [key]: toSetting(next) }),
  )

const names: Record<OptionKey, TextKey> = {
  bell: 'DOORBELL_OPTION_BELL',
  volume: 'DOORBELL_OPTION_VOLUME',
  count: 'DOORBELL_OPTION_COUNT',
  terminal: 'DOORBELL_OPTION_TERMINAL',
}
/** The options for a spoken message, and for a bell. */
const options: readonly (readonly OptionKey[])[] = [
  ['volume', 'count', 'terminal'],
  ['bell', 'volume', 'terminal'],
]

/** Sets how the doorbell's host rings for one of its accessories, such as a button or a sensor. */
export default observer(function DoorbellHostMachineScreen(props: ScreenProps<'DoorbellHostMachineScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  useAccessory(thing, route.params.data.key, navigation, route.key)
  const draft = useDraft(() => settingOf(thing, route.params.data.key))
  const values = draft.value
  const save = async () => {
    if (values.mode === byMessage && !values.content.trim()) return toast('DOORBELL_MESSAGE_EMPTY')
    const isSaved = await draft.save()
    if (isSaved) toast('SAVE_SUCCESS')
    return isSaved
  }

  const openOption = (option: OptionKey, data: Accessory) =>
    navigation.push('DoorbellHostSettingOptionScreen', {
      thing,
      data,
      key: option,
      title: I18n.t(names[option]),
      value: values[option],
      playBell: option === 'bell' ? { volumeForBell: values.volume } : undefined,
      callback: (index: number | undefined) => index !== undefined && draft.edit({ [option]: index }),
    })
  return (
    <Page {...{ navigation, draft, save }} title={I18n.t('HOST_SETTING')}>
      <ChoiceBar
        label={I18n.t('HOST_SETTING')}
        value={values.mode}
        choices={[
          { value: byMessage, text: I18n.t('DOORBELL_BY_MESSAGE') },
          { value: byBell, text: I18n.t('DOORBELL_BY_BELL') },
        ]}
        onPress={(mode) => draft.edit({ mode })}
      />
      {values.mode === byMessage && (
        <Group>
          <QXTextInput
            accessibilityLabel={I18n.t('DOORBELL_MESSAGE')}
            placeholder={I18n.t('DOORBELL_MESSAGE')}
            maxLength={60}
            value={values.content}
            onChangeText={(content) => draft.edit({ content })}
          />
          <Row
            name={I18n.t('DOORBELL_SOUND')}
            on={values.sound}
            onToggle={(isOn) => draft.edit({ sound: Number(isOn) })}
          />
        </Group>
      )}
      <Group>
        {options[values.mode]!.map((option) => (
          <Row
            key={option}
            name={I18n.t(names[option])}
            value={optionLists[option]()[values[option]]}
            onPress={() => openOption(option, route.params.data)}
          />
        ))}
      </Group>
    </Page>
  )
})
