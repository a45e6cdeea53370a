/*
 * Lists the settings that are read from and written to the camera directly, along with restarting
 * it and formatting its card. The values are loaded first and then handed to the rows, which keep
 * a copy of their own. Choosing from a list writes one value, reads the camera again where needed
 * to see whether it took it, and updates the copy. The phone's time zone is the exception: it is
 * sent as a setting of the thing.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { isTimeout } from '../../../core/util/CommonUtils'
import { CustomCameraModule } from '../../../native/cameras'
import { getTimeZone } from '../../../native/services'
import { awaitChange } from '../../../things/changes/awaitChange'
import { useFresh } from '../../../things/changes/useFresh'
import { toCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import type { ArrayOption } from '../../../ui/pickers/screens'
import { toast } from '../../../ui/toasts/ToastUtil'
import { Ring } from '../../../ui/touch/marks'
import { cameraWrite, writeSurely } from '../shared/cameraCalls'
import { askToConfirm } from './askToConfirm'
import { attempted } from './attempted'
import {
  type CameraValues,
  getOptions,
  isSameValue,
  readValues,
  type ValueKey,
  writeFrequency,
  writeValue,
  writeVolume,
} from './cameraValues'
import { writeZone } from './cameraZone'
import { FormatRow } from './FormatRow'
import { LoadingPage } from './LoadingPage'
import { ownersOnly } from './ownersOnly'
import { StorageCard } from './StorageCard'

const titles: Record<ValueKey, TextKey> = {
  voice: 'SPEAKER_VOLUME',
  micVoice: 'MIC_VOLUME',
  micSensitivity: 'ENVIRONMENTAL_MODE',
  timeZone: 'IOT_CAMERA_TIME_ZONE_TITLE',
}

const showSuccess = () => toast('SUCCED')

/** Restarts the camera if the user agrees. */
async function restart(did: string): Promise<void> {
  if (!(await askToConfirm('MAKE_SURE_RESTART_CAMERA', 'CAMERA_RESTART_NOW'))) return
  // A timeout is swallowed, so the restart counts as sent. Any other error goes on to `attempted`.
  const sendRestart = () =>
    cameraWrite(async () => CustomCameraModule.rebootCamera(did)).catch((error) => {
      if (!isTimeout(error)) throw error // it may restart before it answers
    })
  if (await awaitChange(attempted('restart', sendRestart, did))) showSuccess()
}

type Props = ScreenProps<'IOTCameraMoreSettingScreen'>

const SettingRows = observer(function SettingRows({ navigation, route, reported }: Props & { reported: CameraValues }) {
  const { did } = route.params
  const styles = rowStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  // A local copy, so that a saved choice shows at once without loading the page again.
  const [values, setValues] = useState(reported)
  // Each new reading replaces the copy, including changes made elsewhere. `useState` alone would
  // keep the first reading.
  useEffect(() => setValues(reported), [reported])
  const disabledForGuests = ownersOnly(thing)
  const [storage] = useState(() => new StorageCard({ did, getThing: () => toCurrent(thing) }))
  useFresh(storage.refresh)

  // Handles the list's submit. The result says whether the list stays open, so it is the opposite
  // of success, except that submitting without a selection returns false and saves nothing.
  const saveChoice = async (key: ValueKey, options: readonly ArrayOption[]) => {
    const chosen = options.find(({ isSelect }) => isSelect)
    if (!chosen) return false
    const { value } = chosen
    // The picker names the parts of a zone `zoneHour` and `zoneMinu`, the camera's values
    // `timeZoneHour` and `timeZoneMinu`. Without the renaming, `isSameValue` would compare objects
    // with different fields. Other keys use the option's value unchanged.
    const next = key === 'timeZone' ? { timeZoneHour: value.zoneHour, timeZoneMinu: value.zoneMinu } : value
    const writeChoice = () => cameraWrite(() => writeValue(did, key, next))
    // Compares what the camera holds now with the choice. The reading also goes to the rows, so
    // they show the camera's real values even if the choice wasn't taken.
    const isAccepted = async () => {
      const now = await readValues(did)
      setValues(now)
      return isSameValue(now[key], next)
    }
    // `writeSurely` gets both the write and the check. Only a finished attempt puts the choice
    // into the copy; after a failure the old value, or the last one read, remains.
    const isDone = await attempted(key, () => writeSurely(writeChoice, isAccepted), did)
    // Builds on the latest copy and not on `values` from this render, because `isAccepted` may
    // have replaced it in the meantime.
    if (isDone) setValues((latest) => ({ ...latest, [key]: next }))
    return !isDone // the list stays open
  }
  const openChoice = async (key: ValueKey) => {
    // A failure to get the options is treated like an empty list: a toast appears and no empty
    // picker opens.
    const options = await getOptions(key, values).catch(() => [])
    if (!options.length) return toast('OPERATE_FAIL')
    navigation.push('ArrayPickerScreen', {
      title: I18n.t(titles[key]),
      key,
      options,
      isSingle: true,
      cannelable: false,
      // The key is bound here, so the one `saveChoice` serves all four settings.
      onSubmitData: (submitted: ArrayOption[]) => saveChoice(key, submitted),
    })
  }
  const renderRow = (key: ValueKey, value = '') => (
    <Row
      key={key}
      name={I18n.t(titles[key])}
      value={value}
      onPress={() => void openChoice(key)}
      {...disabledForGuests}
    />
  )
  // Decides which zone row appears: one that sends the phone's own offset, or one that opens a
  // list like the other values. They are never shown together.
  const takesPhoneZone = DeviceFunctionCreator.isSupportTimeZone(thing)
  // `getTimeZone()` is called on pressing, so the offset is the phone's current one even if it
  // changed while the page was open.
  const [isSyncing, pressSync] = useOnce(() =>
    sendSetting(thing, { timeZone: getTimeZone().offset }, { byQueue: true, isQuiet: true, onSuccess: showSuccess }),
  )
  return (
    <Page navigation={navigation} title={I18n.t('IOT_CAMERA_MORE_SETTING')}>
      <Group>
        {renderRow('voice', writeVolume(values.voice))}
        {renderRow('micVoice', writeVolume(values.micVoice))}
        {renderRow('micSensitivity', writeFrequency(values.micSensitivity))}
      </Group>
      <Group>
        <Row
          name={I18n.t('IOT_CAMERA_RTSP_SETTING_TITLE')}
          onPress={() => navigation.push('IOTCameraRTSPScreen', { did, thing })}
          {...disabledForGuests}
        />
        {takesPhoneZone ? (
          <Row
            name={I18n.t('TIME_ZONE_SYNC')}
            arrow={false}
            control={isSyncing && <Ring size={22} color={styles.tone.color as string} />}
            onPress={() => void pressSync()}
            {...disabledForGuests}
          />
        ) : (
          renderRow('timeZone', writeZone(values.timeZone.timeZoneHour, values.timeZone.timeZoneMinu))
        )}
      </Group>
      <Group>
        <Row name={I18n.t('REBOOT_CAMERA')} arrow={false} onPress={() => void restart(did)} {...disabledForGuests} />
        <FormatRow {...{ navigation, thing, storage }} />
      </Group>
    </Page>
  )
})

/** Settings that the camera itself keeps. */
export default function IOTCameraMoreSettingScreen(props: Props) {
  const { did } = props.route.params
  // `readValues` gets all values in one go, and the rows receive them as `reported`; with
  // `refreshes`, later readings arrive the same way.
  return (
    <LoadingPage
      refreshes
      navigation={props.navigation}
      title={I18n.t('IOT_CAMERA_MORE_SETTING')}
      did={did}
      load={() => readValues(did)}
    >
      {(reported) => <SettingRows {...props} reported={reported} />}
    </LoadingPage>
  )
}

const rowStyles = createStyles((colors) => ({ tone: { color: colors.highLightTextColor } }))
