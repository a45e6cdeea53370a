import type { FunctionComponent } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { SubDeviceList } from '../../../things/kits/hub/SubDeviceList'
import { describeSilence } from '../../../things/model/hearing'
import type { Thing } from '../../../things/model/Thing'
import { canSettingDefine, showUpgradeDialog } from '../../../things/settings/security'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { MainButton } from '../../../ui/page/Buttons'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { type Guard, nameMode } from './guard'
import { ModeCards } from './ModeCards'
import { ShieldPicture } from './ShieldPicture'
import { SirenButton } from './SirenButton'
import { useFreshModes } from './useFreshModes'

const siren = 'siren'

/** A mode without sensors would guard nothing. */
export const askForSensors = (mode: string, goOn?: () => void): void =>
  void DialogUtil.createWarnDialog({
    title: I18n.t('ATLIST_CHOOSE_SUB_DEVICE_TO_ENABLE').replace('%s', () => mode),
    ...(goOn && { cancelText: I18n.t('CANCEL'), confirmText: I18n.t('GOTO_SETTING'), confirmCallBack: goOn }),
  })

function useModes(guard: Guard, thing: Thing, navigation: ScreenNavigation) {
  const [asked, ask] = useAsked<number | typeof siren>()
  const armed = guard.getArmed(thing)
  const turn = (place: number, isOn: boolean) => void ask(place, guard.arm(thing, place, isOn))
  const cards = guard.tags.map((tag, place) => {
    const { name, sensors } = guard.getMode(thing, place).known()
    const isOn = armed === place
    const mode = nameMode(place, name)
    const onSettings = () => navigation.push(guard.routes.mode, { thing, modeInfo: { tag } })
    function onPress() {
      if (asked === place) return
      if (!canSettingDefine(thing)) return showUpgradeDialog(thing)
      if (!isOn && !sensors.length) return askForSensors(mode, onSettings)
      turn(place, !isOn)
    }
    return { name: mode, isOn, busy: asked === place, onPress, onSettings }
  })
  return {
    cards,
    /** The name of what guards the home now. */
    armed: armed === undefined ? undefined : cards[armed]?.name,
    isDisarming: armed !== undefined && asked === armed,
    disarm: () => armed !== undefined && turn(armed, false),
    /** Arms the usual mode, or disarms. */
    touch: guard.getUsual && cards[armed ?? guard.getUsual(thing)]?.onPress,
    isSounding: asked === siren,
    sound: () => void ask(siren, commandThing(thing, guard.toSiren(thing))),
  }
}

interface Options {
  /** Where the phone remembers that it has explained the siren. */
  guideKey: string
  /** Stands above all else. */
  Notice?: FunctionComponent<{ thing: Thing }>
  /** Nothing is added behind it from here. */
  isClosed?: boolean
  /** Which of the devices behind it stand here, if not all. */
  isListed?(device: Thing): boolean
  /** Now it only guards: the devices belong to another hub. */
  isAlone?(thing: Thing): boolean
}

/** The page of a hub that guards the home: how it stands, its modes, and who helps it. */
export const securityPage = (guard: Guard, { guideKey, Notice, isClosed, isListed, isAlone }: Options) =>
  detailScreen(function SecurityPage({ thing, navigation }) {
    const styles = pageStyles.use()
    useFreshModes(guard, thing, navigation)
    const { cards, armed, isDisarming, disarm, touch, isSounding, sound } = useModes(guard, thing, navigation)
    const isArmed = armed !== undefined
    return (
      <DetailPage
        glow={null}
        color={getThemeColor(useQXColorScheme()).deviceDetailBg} // its sign says whether it is armed
        top={
          <>
            {Notice && <Notice thing={thing} />}
            <View style={styles.top}>
              {thing.brandLogo ? <QXImage source={{ uri: thing.brandLogo }} style={styles.logo} /> : <View />}
              {thing.online && thing.belongToCurrentUser() && (
                <SirenButton {...{ guideKey }} busy={isSounding} onPress={sound} />
              )}
            </View>
          </>
        }
        hero={<ShieldPicture isArmed={isArmed} />}
        {...(touch && {
          isOn: isArmed,
          busy: cards.some(({ busy }) => busy),
          label: I18n.t('ARM'),
          onPress: touch,
        })}
        word={
          <QXText role="display" style={isArmed ? styles.armed : styles.disarmed}>
            {I18n.t(isArmed ? 'ARMED' : 'DISARMED')}
          </QXText>
        }
        note={describeSilence(thing) || armed}
      >
        <ModeCards cards={cards} />
        {isArmed && <MainButton name={I18n.t('DISARM')} busy={isDisarming} onPress={disarm} />}
        {!isAlone?.(thing) && <SubDeviceList isCounted findsThem={isClosed} isListed={isListed} />}
      </DetailPage>
    )
  })

const pageStyles = createStyles((colors) => ({
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    paddingHorizontal: HorizontalSize(30),
  },
  logo: { width: HorizontalSize(140), height: HorizontalSize(94) },
  armed: { color: colors.highLightTextColor },
  disarmed: { color: colors.descColor },
}))
