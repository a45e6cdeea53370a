import { useState } from 'react'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { Routes, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { PhoneModule } from '../../../native/services'
import { awaitChange } from '../../../things/changes/awaitChange'
import { useEdits } from '../../../things/changes/Draft'
import { isSame } from '../../../things/changes/mergeEdits'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import type { ArrayOption } from '../../../ui/pickers/screens'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { attempted } from './attempted'
import { LoadingPage } from './LoadingPage'
import {
  findFault,
  getStreamAddress,
  hasAddress,
  hasForbiddenSign,
  readStream,
  type StreamRecord,
  type StreamSettings,
  streamUser,
  switchStream,
  writeStream,
} from './rtsp'

type Props = ScreenProps<'IOTCameraRTSPScreen'>
/** What the text editor returns. */
type Entered = Parameters<Routes['EditNameScreen']['navOptions']['onRightComponentPress']>[0]
const title = () => I18n.t('IOT_CAMERA_RTSP_SETTING_TITLE')

interface RowsProps {
  navigation: Props['navigation']
  /** The settings as the camera had them when the page was opened. */
  opened: StreamRecord
  value: StreamSettings
  edit(part: Partial<StreamSettings>): void
}
function StreamRows({ navigation, opened, value, edit }: RowsProps) {
  const { isAutomatic, ipAddress, password } = value
  const chooseMode = () =>
    navigation.push('ArrayPickerScreen', {
      title: I18n.t('IOT_CAMERA_RTSP_SETTING_IP_TEXT'),
      isSingle: true,
      cannelable: false,
      options: [
        { name: I18n.t('auto'), value: 1, isSelect: isAutomatic },
        { name: I18n.t('manual'), value: 2, isSelect: !isAutomatic },
      ],
      onSubmitData(options: readonly ArrayOption[]) {
        const willBe = options.find(({ isSelect }) => isSelect)?.value === 1
        edit({ isAutomatic: willBe, ...(willBe && { ipAddress: opened.ipAddress }) })
      },
    })
  const editAddress = () => {
    const name = I18n.t('IOT_CAMERA_RTSP_SETTING_IP_ADDRESS_TEXT')
    navigation.push('EditNameScreen', {
      defaultValue: ipAddress,
      placeholder: ipAddress,
      leftText: name,
      keyboardType: phone.isIOS ? 'numbers-and-punctuation' : 'numeric', // the numeric keyboard of many iPhones has a comma in place of a dot
      navOptions: {
        centerText: name,
        onRightComponentPress({ value: next, navigation: editor }: Entered) {
          edit({ ipAddress: next.trim() })
          editor.goBack()
        },
      },
    })
  }
  const editPassword = () => {
    const name = I18n.t('IOT_CAMERA_RTSP_SETTING_USER2_PWD_TITLE')
    navigation.push('EditNameScreen', {
      defaultValue: password,
      leftText: name,
      secureTextEntry: true,
      showIconEye: true,
      bottomComponent: <QXText role="note">{I18n.t('PASSWORD_VERIFY_FAILED')}</QXText>,
      navOptions: {
        centerText: name,
        onRightComponentPress({ value: next, navigation: editor, fault }: Entered) {
          if (hasForbiddenSign(next)) return fault.tell(I18n.t('PASSWORD_VERIFY_FAILED'))
          edit({ password: next })
          editor.goBack()
        },
      },
    })
  }
  return (
    <Group>
      <Row
        name={I18n.t('IOT_CAMERA_RTSP_SETTING_IP_TEXT')}
        value={I18n.t(isAutomatic ? 'auto' : 'manual')}
        onPress={chooseMode}
      />
      <Row
        name={I18n.t('IOT_CAMERA_RTSP_SETTING_IP_ADDRESS_TEXT')}
        value={ipAddress}
        onPress={isAutomatic ? undefined : editAddress} // chosen by the router
      />
      <Row name={I18n.t('IOT_CAMERA_RTSP_SETTING_USER2_NAME_TITLE')} value={streamUser} />
      <Row name={I18n.t('IOT_CAMERA_RTSP_SETTING_USER2_PWD_TITLE')} onPress={editPassword} />
    </Group>
  )
}

function StreamEditor({ navigation, route, opened }: Props & { opened: StreamRecord }) {
  const { did, thing } = route.params
  const hasSwitch = DeviceFunctionCreator.isSupportCameraRTSPSwitch(thing)
  const [isOn, setOn] = useState(opened.isOn)
  const [saved, setSaved] = useState<StreamSettings>(opened)
  const { value, edit } = useEdits((): StreamSettings => opened)
  const isChanged = !isSame(value, saved)

  const toggleStream = async (next: boolean) => {
    const isDone = await attempted('stream', () => switchStream(did, next), did)
    if (isDone) setOn(next)
    return isDone
  }
  const saveSettings = async () => {
    const fault = findFault(value)
    if (fault) return toast(fault)
    let now = value
    const writeSettings = async () => void (now = await writeStream(did, saved, value))
    if (!(await awaitChange(attempted('stream settings', writeSettings, did)))) return
    setSaved(now)
    edit(now)
    if (!hasAddress(now)) return toast('IOT_CAMERA_RTSP_NO_ADDRESS')
    navigation.push('IOTCameraRTSPURLScreen', { rtspUrl: getStreamAddress(now) })
  }
  const isShown = isOn || !hasSwitch
  return (
    <Page
      navigation={navigation}
      title={title()}
      isChanged={isChanged}
      bottom={isShown && <MainButton name={I18n.t('IOT_CAMERA_RTSP_SETTING_SUBMIT_BTN_TEXT')} onPress={saveSettings} />}
    >
      <Group note={I18n.t('IOT_CAMERA_RTSP_SETTING_DESC_TEXT')}>
        {hasSwitch && <Row name="RTSP" on={isOn} onToggle={toggleStream} />}
      </Group>
      {isShown && <StreamRows {...{ navigation, opened, value, edit }} />}
      {!hasSwitch && <QXText role="note">{I18n.t('IOT_CAMERA_RTSP_SETTING_DESC_TEXT')}</QXText>}
    </Page>
  )
}

/** Settings of the camera's RTSP stream, for other apps in the home network. */
export function IOTCameraRTSPScreen(props: Props) {
  const { did } = props.route.params
  return (
    <LoadingPage navigation={props.navigation} title={title()} did={did} load={() => readStream(did)}>
      {(opened) => <StreamEditor {...props} opened={opened} />}
    </LoadingPage>
  )
}

/** Shows the stream's address. */
export function IOTCameraRTSPURLScreen({ navigation, route }: ScreenProps<'IOTCameraRTSPURLScreen'>) {
  const { rtspUrl } = route.params
  const styles = boxStyles.use()
  const copy = () => {
    PhoneModule.setClipboard(rtspUrl)
    toast('COPY_SUCCESS')
  }
  return (
    <Page
      navigation={navigation}
      title={title()}
      bottom={
        <>
          <MainButton name={I18n.t('COPY_TEXT')} onPress={copy} />
          <QuietButton name={I18n.t('IOT_CAMERA_RTSP_SETTING_RESET_BTN_TEXT')} onPress={() => navigation.goBack()} />
        </>
      }
    >
      <LtrView style={styles.box}>
        <QXText role="body" selectable>
          {rtspUrl}
        </QXText>
      </LtrView>
    </Page>
  )
}

const boxStyles = createStyles((colors) => ({
  box: { padding: HorizontalSize(30), borderRadius: radius.card, backgroundColor: colors.itemBackgroundColor },
}))
