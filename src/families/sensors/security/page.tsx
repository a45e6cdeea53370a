import type { FunctionComponent } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useFreshRecord } from '../../../things/changes/useFreshRecord'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { SubDeviceList } from '../../../things/kits/hub/SubDeviceList'
import { describeSilence, isStateCurrent } from '../../../things/model/stateAge'
import { describeMissing } from '../../../things/model/reliesOn'
import type { Thing } from '../../../things/model/Thing'
import { isOwners } from '../../../things/settings/deviceRows'
import { canSettingDefine, showUpgradeDialog } from '../../../things/settings/security'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { checkModeSensors, describeUnguarded, type Guard, nameMode } from './guard'
import { ModeCards } from './ModeCards'
import { ShieldPicture } from './ShieldPicture'
import { SirenButton } from './SirenButton'
import { useArming } from './useArming'

/** Asks the user to choose sensors for a mode that has none. `openSettings` opens its settings. */
export const askForSensors = (mode: string, openSettings?: () => void): void =>
  void DialogUtil.createWarnDialog({
    title: I18n.t('ATLIST_CHOOSE_SUB_DEVICE_TO_ENABLE').replace('%s', () => mode),
    ...(openSettings && {
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('GOTO_SETTING'),
      confirmCallBack: openSettings,
    }),
  })

/** The modes of a hub as cards, and what the page's buttons do. */
function useModes(guard: Guard, thing: Thing, navigation: ScreenNavigation) {
  const { armed, asked, turn, disarm } = useArming(guard, thing)
  const [sounding, sound] = useAsked<'siren' | 'silence'>()
  const cards = guard.tags.map((tag, place) => {
    const { name, sensors } = guard.getMode(thing, place).getKnown()
    const reliance = checkModeSensors(sensors)
    const isOn = armed === place
    const mode = nameMode(place, name)
    const isOwn = isOwners(thing)
    const onSettings = isOwn ? () => navigation.push(guard.routes.mode, { thing, modeInfo: { tag } }) : undefined
    function onPress() {
      if (!canSettingDefine(thing)) return showUpgradeDialog(thing)
      if (!isOn && !sensors.length) return isOwn ? askForSensors(mode, onSettings) : toast('ONLY_HOST_OPERATE')
      turn(place, !isOn)
    }
    return {
      name: mode,
      isOn,
      busy: asked === place,
      isIdle: reliance.responding === 'none',
      /** Names unreachable sensors. Empty while the hub itself is unreachable, as the page says so above. */
      warning: sensors.length ? isStateCurrent(thing) && describeMissing(reliance) : describeUnguarded(thing),
      onPress,
      onSettings,
    }
  })
  const { toSilence } = guard
  return {
    cards,
    /** The card of the armed mode. */
    armed: armed === undefined ? undefined : cards[armed],
    /** The mode that the user has pressed, also before the hub has answered. */
    pressed: cards[asked ?? armed ?? -1],
    disarm,
    /** Called by a press on the picture: arms the default mode, or disarms. */
    pressPicture: guard.getDefaultMode && cards[armed ?? guard.getDefaultMode(thing)]?.onPress,
    isSounding: sounding === 'siren',
    sound: () => void sound('siren', commandThing(thing, guard.toSiren(thing))),
    silence: toSilence && {
      busy: sounding === 'silence',
      onPress: () => void sound('silence', commandThing(thing, toSilence(thing))),
    },
  }
}

/** Warns that the armed mode doesn't guard. */
function Unguarded({ warning, onPress }: { warning: string; onPress: (() => void) | undefined }) {
  const styles = pageStyles.use()
  const Line = onPress ? QXTouchableOpacity : View
  return (
    <Line {...(onPress && { onPress })} style={styles.unguarded}>
      <QXText role="body" style={styles.warning}>
        {warning}
      </QXText>
    </Line>
  )
}

interface Options {
  /** Where the phone remembers that it has explained the siren. */
  guideKey: string
  /** Shown at the top of the page. */
  Notice?: FunctionComponent<{ thing: Thing }>
  /** Devices can't be added from this page. */
  isClosed?: boolean
  /** Selects the devices of the list. Absent: all devices behind the hub. */
  isListed?(device: Thing): boolean
  /** Whether the page has no list of devices, as the hub has none at the moment. */
  isAlone?(thing: Thing): boolean
}

/** Creates the page of a hub that guards the home: whether it is armed, its modes, and the devices behind it. */
export const securityPage = (guard: Guard, { guideKey, Notice, isClosed, isListed, isAlone }: Options) =>
  detailScreen(function SecurityPage({ thing, navigation }) {
    const styles = pageStyles.use()
    useFreshRecord(guard, thing)
    const { cards, armed, pressed, disarm, pressPicture, isSounding, sound, silence } = useModes(
      guard,
      thing,
      navigation,
    )
    const isArmed = armed !== undefined
    const age = guard.describeAge?.(thing)
    const isPale = Boolean(age) || !isStateCurrent(thing) || armed?.isIdle
    return (
      <DetailPage
        glow={null}
        color={getThemeColor(useQXColorScheme()).deviceDetailBg} // its sign says whether it is armed
        top={
          <>
            {Notice && <Notice thing={thing} />}
            <View style={styles.top}>
              {thing.brandLogo && <QXImage source={{ uri: thing.brandLogo }} style={styles.logo} />}
              {thing.online && isOwners(thing) && <SirenButton {...{ guideKey }} busy={isSounding} onPress={sound} />}
            </View>
          </>
        }
        hero={<ShieldPicture isArmed={isArmed} isPale={isPale} />}
        {...(pressPicture && {
          isOn: isArmed,
          busy: cards.some(({ busy }) => busy),
          label: I18n.t('ARM'),
          onPress: pressPicture,
        })}
        word={
          <QXText role="display" style={isArmed && !isPale ? styles.armed : styles.disarmed}>
            {I18n.t(isArmed ? 'ARMED' : guard.isReported(thing) ? 'DISARMED' : 'SECURITY_UNTOLD')}
          </QXText>
        }
        note={describeSilence(thing) || age || armed?.name}
      >
        {pressed?.warning ? <Unguarded warning={pressed.warning} onPress={pressed.onSettings} /> : null}
        <ModeCards cards={cards} />
        {disarm && <MainButton name={I18n.t('DISARM')} {...disarm} />}
        {silence && thing.online && <QuietButton name={I18n.t('BUZZER_MUTE')} {...silence} />}
        {!isAlone?.(thing) && <SubDeviceList isCounted hasOwnSearch={isClosed} isListed={isListed} />}
      </DetailPage>
    )
  })

const pageStyles = createStyles((colors) => ({
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    minHeight: 48,
    paddingHorizontal: HorizontalSize(30),
  },
  logo: { width: HorizontalSize(140), height: HorizontalSize(94) },
  unguarded: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  warning: { color: colors.tipsTextColor, textAlign: 'center' },
  armed: { color: colors.highLightTextColor },
  disarmed: { color: colors.descColor },
}))
