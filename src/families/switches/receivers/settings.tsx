/*
 * Shows a receiver's names and lets the user rename or delete it. Each row of the first screen
 * opens the second one, whose route name comes from `modifyScreen` in the thing's template. The
 * second keeps the typed names in its own state until "Save". Deleting and renaming both write to
 * `LocalThingStore` inside `keepOnPhone`, whose result tells the caller whether to go on.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { LocalThingStore } from '../../../things/local/LocalThingStore'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { keepOnPhone } from '../../../ui/toasts/keepOnPhone'
import { toast } from '../../../ui/toasts/ToastUtil'

/**
 * Applies to the device's name and to each channel's name alike.
 */
const maxNameLength = 50
/**
 * The count comes from the device type, so it is known even if no channel was ever named.
 */
const getChannelCount = ({ template }: Thing): number => template.device.size

/** The settings of a receiver, which exists only on this phone: it can be renamed and deleted. */
export const ReceiverSettingScreen = observer(function ReceiverSettingScreen(
  props: ScreenProps<'LocalThingSettingScreen'>,
) {
  const { navigation, route } = props
  const { thing } = route.params
  const openNames = () => navigation.push(thing.template.settingTemplate.modifyScreen, { thing })
  const deleteReceiver = async () => {
    const isSure = await askToDelete({
      title: I18n.t('RECEIVER_DELETE', { name: thing.name }),
      desc: I18n.t('RECEIVER_DELETE_NOTE'),
    })
    // Nothing is removed before the user agrees.
    if (!isSure) return
    // The pages close only on a truthy result, so a removal that fails leaves the user here.
    if (await keepOnPhone(() => LocalThingStore.removeById(thing.deviceid))) closeAll(navigation)
  }
  // A single channel gets no row of its own, as the device's name stands for it. A size of 3 gives
  // the outlets 0, 1 and 2.
  const channels =
    getChannelCount(thing) > 1 ? Array.from({ length: getChannelCount(thing) }, (_, outlet) => outlet) : []
  return (
    <Page
      navigation={navigation}
      title={I18n.t('SETTING')}
      bottom={<DangerButton name={I18n.t('DELETE')} onPress={() => void deleteReceiver()} />}
    >
      <Group note={I18n.t('RECEIVER_NOTE')}>
        <Row name={I18n.t('DEVICE_NAME')} value={thing.name} onPress={openNames} />
        {channels.map((outlet) => (
          <Row
            key={outlet}
            name={I18n.t('CHANNEL', { number: outlet + 1 })}
            value={DeviceHelper.getDeviceChannelName(thing, outlet)}
            onPress={openNames}
          />
        ))}
      </Group>
    </Page>
  )
})

/** Edits the names of a receiver and of its channels. */
export const ReceiverNamesScreen = observer(function ReceiverNamesScreen(
  props: ScreenProps<'MultModifyLocalThingNameScreen'>,
) {
  const { navigation, route } = props
  const { thing } = route.params
  const size = getChannelCount(thing)
  const [name, setName] = useState(thing.name)
  // The function runs on the first render only, so a later render can't overwrite what the user
  // has typed.
  const [channels, setChannels] = useState(() =>
    size > 1 ? Array.from({ length: size }, (_, outlet) => DeviceHelper.getDeviceChannelName(thing, outlet)) : [],
  )
  // Outlets whose trimmed text differs from the current name: if only the second of three channels
  // was edited, this is [1]. Added spaces at either end don't count as a change.
  const renamed = channels.flatMap((text, outlet) =>
    text.trim() === DeviceHelper.getDeviceChannelName(thing, outlet) ? [] : [outlet],
  )
  const save = async () => {
    // A name of nothing but spaces counts as empty, and one such field stops the whole save before
    // anything is written.
    if (![name, ...channels].every((text) => text.trim())) {
      toast('CONTENT_CANT_EMPTY')
      return false
    }
    const { deviceid } = thing
    return keepOnPhone(async () => {
      // Writes run one after another, and names that stayed the same are skipped.
      if (name.trim() !== thing.name) await LocalThingStore.setThingName(deviceid, name.trim())
      for (const outlet of renamed)
        await LocalThingStore.setThingChannelName(deviceid, outlet, channels[outlet]!.trim())
    })
  }
  const isChanged = name.trim() !== thing.name || renamed.length > 0
  const field = { maxLength: maxNameLength, returnKeyType: 'done', selectTextOnFocus: true } as const
  return (
    <Page navigation={navigation} title={I18n.t('DEVICE_NAME')} draft={{ isChanged, save }}>
      <Group>
        <QXTextInput {...field} accessibilityLabel={I18n.t('DEVICE_NAME')} value={name} onChangeText={setName} />
      </Group>
      <Group>
        {channels.map((text, outlet) => {
          // Outlets count from 0, but users see channels counted from 1.
          const title = I18n.t('CHANNEL', { number: outlet + 1 })
          return (
            <QXTextInput
              {...field}
              key={outlet}
              accessibilityLabel={title}
              leftText={title}
              value={text}
              onChangeText={(next) => setChannels((all) => all.map((old, at) => (at === outlet ? next : old)))}
            />
          )
        })}
      </Group>
    </Page>
  )
})
