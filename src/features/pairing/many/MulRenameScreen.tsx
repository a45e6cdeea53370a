/*
 * Lets the user rename the devices in the account and saves only the names that were changed. The
 * devices come from the live map of the search, while typed texts are kept apart in `names` and
 * joined with it at each render. “Done” checks the names, asks if the search still has work, and
 * then `finish` saves and either closes the pages or stays with the names that were refused.
 */
import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { nameDevice } from '../../../connectivity/pairing/deviceRequests'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenProps } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { CircleAlert } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { PageHead } from '../PageHead'
import { isNameUsable, isOnline, loadHome } from '../single/saveDevice'
import { getFoundName } from './FoundRow'
import type { FoundStatus } from './PairProgress'
import { askToStop } from './questions'

/** The names of the devices, by their addresses. */
type Fields = Record<string, string>

/** Saves the names. Returns the addresses of the devices for which that has failed. */
async function save(changes: { ip: string; deviceid?: string; name: string }[]): Promise<string[]> {
  const answers = await Promise.all(
    changes.map(async ({ ip, deviceid, name }) => {
      const reply = await nameDevice({ deviceid, defaultName: name.trim() })
      if (!reply || reply.error !== 0) return [ip]
      // The name in the app changes only once the cloud has accepted it.
      ThingsStore.findDeviceEntityById(deviceid ?? '')?.setThingName(name.trim())
      return []
    }),
  )
  return answers.flat()
}

/** Asks for the names of the devices that were just added. The search goes on meanwhile and may add more. */
export default observer(function MulRenameScreen({ navigation, route }: ScreenProps<'MulRenameScreen'>) {
  const { deviceInfo } = route.params
  const styles = renameStyles.use()
  const [names, setNames] = useState<Fields>({})
  // Undefined until a saving has failed; from then on only these addresses are shown.
  const [refused, setRefused] = useState<readonly string[]>()
  const [busy, setBusy] = useState(false)

  // `??` keeps a field that the user has emptied empty; with `||` the known name would jump back
  // in.
  const added = [...deviceInfo].flatMap(([ip, device]) => {
    if (!device.pairSuccess && !device.isRegistered) return []
    const known = getFoundName(device)
    return [{ ip, device, known, name: names[ip] ?? known, deviceid: device.deviceid }]
  })
  const shown = refused ? added.filter(({ ip }) => refused.includes(ip)) : added
  const changes = shown.filter(({ name, known }) => name !== known)
  useHeader(navigation, I18n.t('ADD_DEVICE'), undefined, undefined, !busy && changes.length > 0)
  // Without changes no request is sent, nothing fails and the pages close directly.
  const finish = async () => {
    setBusy(true)
    const failed = await save(changes)
    const saved = changes.filter(({ ip }) => !failed.includes(ip))
    // the page below lists the devices, too
    runInAction(() => saved.forEach(({ ip, name }) => deviceInfo.set(ip, { ...deviceInfo.get(ip)!, name })))
    setBusy(false)
    loadHome()
    // If the user has already left, closing would take away the pages they are on now.
    if (!failed.length) return navigation.isFocused() && closeAll(navigation)
    setRefused(failed)
    if (!navigation.isFocused()) toast('MUL_RENAME_REFUSED') // the user has left while the names were being saved
  }
  // Looks at all devices, also those without a field here because they are still being added.
  const has = (status: FoundStatus) => [...deviceInfo.values()].some((device) => device.status === status)
  const pressDone = () => {
    // The connection and the names matter only if there is something to save.
    if (changes.length && !(isOnline() && changes.every(({ name }) => isNameUsable(name)))) return
    askToStop({ has }, finish) // closing the pages ends the search
  }
  // `pairSuccess` may be undefined, which counts as false: devices that are merely registered go
  // into the second group.
  const renderFields = (isOnWifi: boolean) =>
    shown
      .filter(({ device }) => Boolean(device.pairSuccess) === isOnWifi)
      .map(({ ip, known, name }) => (
        <QXTextInput
          key={ip}
          leftIcon={refused && CircleAlert}
          accessibilityLabel={known}
          placeholder={known}
          value={name}
          onChangeText={(text) => setNames((all) => ({ ...all, [ip]: text }))}
          selectTextOnFocus
          returnKeyType="done"
        />
      ))
  return (
    <View style={styles.page}>
      <Page bottom={<MainButton name={I18n.t('FINISH_ADD')} busy={busy} onPress={pressDone} />}>
        <PageHead title={I18n.t('MUL_RENAME_TITLE')} text={I18n.t('MUL_RENAME_TEXT')} />
        {refused && <QXText role="note">{I18n.t('MUL_RENAME_REFUSED')}</QXText>}
        <Group>{renderFields(true)}</Group>
        <Group title={I18n.t('FOUND_ADDED_SILENT')}>{renderFields(false)}</Group>
      </Page>
    </View>
  )
})

const renameStyles = createStyles((colors) => ({ page: { flex: 1, backgroundColor: colors.appBackgroundColor } }))
