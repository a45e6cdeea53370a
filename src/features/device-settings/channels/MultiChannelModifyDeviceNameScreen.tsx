/*
 * Edits the device's name and those of its channels on one page and saves them in two steps. Local
 * state holds only the typed text, laid over the names of the current thing, and what differs
 * decides whether there is anything to save. The channels are sent first, then the device's name,
 * and the page closes only if both steps succeed.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ask } from '../../../things/model/askCloud'
import { toast } from '../../../ui/toasts/ToastUtil'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { closePage } from '../../../ui/page/leaving'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { maxNameLength } from '../../../things/model/names'
import { rename } from '../name'
import { renameChannels } from './names'

/** Edits the names of a device and of its channels. Only what was typed is kept here: the rest follows the home. */
export default observer(function MultiChannelModifyDeviceNameScreen(
  props: ScreenProps<'MultiChannelModifyDeviceNameScreen'>,
) {
  const { navigation, route } = props
  const styles = nameStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  // `undefined` means untouched and follows `thing.name`. An emptied field is '' and stays empty,
  // as the default applies to `undefined` alone.
  const [name = thing.name, setName] = useState<string>()
  const [typed, setTyped] = useState<Record<number, string>>({})
  const channels = thing.tags.channelName
  // Compares trimmed text with the current name: with "Lamp" stored, typing "Lamp " is no change.
  // A channel also drops out once the home brings the name that was typed.
  const renamed = channels.filter(({ id, name: known }) => id in typed && typed[id]!.trim() !== known)
  const isChanged = name !== thing.name || renamed.length > 0

  const save = async () => {
    // Stops before anything is sent, so an empty device name doesn't leave the channels renamed by
    // themselves.
    if (!name.trim()) return toast('CONTENT_CANT_EMPTY')
    // Holds only the channels that differ, by id: if just channel 1 was changed to " Desk ", this
    // is `{ 1: 'Desk' }`.
    const wanted = Object.fromEntries(renamed.map(({ id }) => [id, typed[id]!.trim()]))
    // the channels first: a new name loads the home again, and that must find them
    if (renamed.length && !(await ask(() => renameChannels(thing, wanted)))) return
    // If this fails, the page stays open with the text. Saving again sends only those channels
    // whose names still differ.
    if (await rename(thing, name.trim())) closePage(navigation)
  }
  useHeader(navigation, I18n.t('DEVICE_NAME'), I18n.t('SAVE'), save, isChanged)
  // `as const` keeps `returnKeyType` as the literal 'done'; as a plain string it wouldn't fit the
  // input's prop.
  const field = { maxLength: maxNameLength, returnKeyType: 'done', selectTextOnFocus: true } as const
  return (
    <View style={styles.page}>
      <Page>
        <Group>
          <QXTextInput
            {...field}
            accessibilityLabel={I18n.t('DEVICE_NAME')}
            placeholder={I18n.t('DEVICE_NAME')}
            value={name}
            onChangeText={setName}
          />
        </Group>
        <Group title={I18n.t('CHANNEL_NAMES')} note={I18n.t('CHANNEL_NAMES_NOTE')}>
          {channels.map(({ id, title, name: known }) => (
            <QXTextInput
              {...field}
              key={id}
              leftText={title}
              placeholder={title}
              value={typed[id] ?? known}
              onChangeText={(text) => setTyped((all) => ({ ...all, [id]: text }))}
            />
          ))}
        </Group>
      </Page>
    </View>
  )
})

const nameStyles = createStyles((colors) => ({ page: { flex: 1, backgroundColor: colors.appBackgroundColor } }))
