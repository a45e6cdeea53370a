/*
 * Two separate settings of the panel are read from its protocol state and sent back one at a time,
 * so there is no draft to save. A press on a wallpaper sends its id at once, and a ring marks it
 * while it is the asked one. The switch for dimming sends 1 or 0, and only while it is on does the
 * row for the start of dimming appear. That row opens a picker page, which reports back through a
 * callback in its route params.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { SceneSunInfo } from '../../../things/scenes/SceneSunInfo'
import { getSunDescText } from '../../../things/scenes/sceneWords'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { Check } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'
import { Wallpaper, wallpaperIds } from './wallpapers'

/** Sets the wallpaper of the panel's screen, and from when it is dim. */
export default observer(function DisplaySettingScreen({ navigation, route }: ScreenProps<'DisplaySettingScreen'>) {
  const styles = displayStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  // The page needs a state for this protocol: the `!` only quiets the type check, and
  // destructuring undefined would throw.
  const { wallpaperId, HMI_dimEnable, HMI_dimOpen } = stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)!
  // `asked` stands apart from the reported `wallpaperId`. If 1 is set and 3 has been asked for, 3
  // shows the ring while 1 keeps its check and border until the state changes.
  const [asked, ask] = useAsked<number>()
  // A start without a truthy `type`, such as an empty object, counts as not chosen. The row then
  // invites a choice, and the picker opens without a preset.
  const sun = HMI_dimOpen?.['type'] ? new SceneSunInfo(HMI_dimOpen) : undefined
  const chooseSun = () =>
    navigation.push('SceneSunInfoScreen', {
      defauleSunInfo: sun,
      centerText: I18n.t('SCREEN_DIM_FROM'),
      // `page` is the navigation that the caller of this callback hands in. `closePage` gets that
      // one and not this screen's `navigation`, so this screen stays open beneath.
      async onSubmitSunInfo(info: SceneSunInfo, page: ScreenNavigation) {
        // Without a type nothing is sent and the picker stays open, so the user can still choose
        // one.
        if (!info.type) return toast('NOT_SELECT_SUNINFO_TYPE')
        // The picker closes only after a truthy result. If sending fails, it stays with the choice
        // as it was.
        if (await sendSetting(thing, { HMI_dimOpen: info.getServerData() }, quietOptions)) closePage(page)
      },
    })
  return (
    <Page navigation={navigation} title={I18n.t('SCREEN_SETTINGS')}>
      <View>
        <QXText role="note" accessibilityRole="header" style={styles.title}>
          {I18n.t('SCREEN_WALLPAPER')}
        </QXText>
        <View accessibilityRole="radiogroup" style={styles.papers}>
          {wallpaperIds.map((id) => (
            <View key={id} style={styles.place}>
              <QXTouchableOpacity
                accessibilityRole="radio"
                accessibilityLabel={I18n.t('SCREEN_WALLPAPER_NUMBER', { number: id })}
                aria-checked={id === wallpaperId}
                style={[styles.paper, id === wallpaperId && styles.chosen]}
                timeOutInterval={-1}
                onPress={() => void ask(id, commandThing(thing, { wallpaperId: id }))}
              >
                <Wallpaper id={id} />
                {asked === id ? (
                  <Ring size={HorizontalSize(44)} color="#ffffff" />
                ) : (
                  id === wallpaperId && <Check size={HorizontalSize(48)} color="#ffffff" />
                )}
              </QXTouchableOpacity>
            </View>
          ))}
        </View>
      </View>
      <Group note={I18n.t('SCREEN_DIM_NOTE')}>
        <Row
          name={I18n.t('SCREEN_DIM')}
          on={Boolean(HMI_dimEnable)}
          onToggle={(isOn) => sendSetting(thing, { HMI_dimEnable: Number(isOn) }, quietOptions)}
        />
        {Boolean(HMI_dimEnable) && (
          <Row
            name={I18n.t('SCREEN_DIM_FROM')}
            value={sun ? getSunDescText(sun.type, sun.offsetMinutes) : I18n.t('SCREEN_DIM_CHOOSE')}
            description={sun?.cityStr}
            onPress={chooseSun}
          />
        )}
      </Group>
    </Page>
  )
})

/**
 * Three places of 33.33% fill a row. The negative margin cancels the padding of the outer places,
 * so the pictures line up with the page's edge while the gap between two of them is 8 + 8 = 16.
 * Each paper has a border of the same width, transparent unless chosen, so choosing one changes a
 * colour and doesn't shift the picture. With a ratio of 1.5, a paper 150 wide is 100 high.
 */
const displayStyles = createStyles((colors) => ({
  title: { marginBottom: HorizontalSize(14), marginHorizontal: HorizontalSize(30), fontWeight: '500' },
  papers: { flexDirection: 'row', flexWrap: 'wrap', margin: -HorizontalSize(8) },
  place: { width: '33.33%', padding: HorizontalSize(8) },
  paper: {
    aspectRatio: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 3,
    borderColor: 'transparent',
    borderRadius: radius.field,
  },
  chosen: { borderColor: colors.highLightTextColor },
}))
