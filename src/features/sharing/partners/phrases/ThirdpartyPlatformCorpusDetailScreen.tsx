/*
 * Shows the sentences a user can say to a voice assistant about one device, with the device's own
 * names filled in. The phrases arrive ready in the route params; chapters that don't suit the work
 * mode are dropped, and the rest go through `fill` with a context built from the thing. The link
 * state decides what else is offered: a button for linking while there is no link, or help in the
 * header once there is one. Alexa and Google have pages of their own for both, while other
 * assistants share one web page for them.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { PlatformType } from '../../../../connectivity/partners/platforms'
import { PLATFORM_TYPE } from '../../../../connectivity/partners/ThirdPartyHttp'
import type { Phrases } from '../../../../connectivity/partners/voiceAssistants'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenProps } from '../../../../core/module'
import { globalNavigate } from '../../../../core/navigation/navigation'
import { I18n } from '../../../../core/texts/I18n'
import { isolate } from '../../../../core/texts/isolate'
import { toList, toText } from '../../../../core/util/outside'
import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import type { Thing } from '../../../../things/model/Thing'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { Lightbulb, Mic } from '../../../../ui/icons'
import { MainButton } from '../../../../ui/page/Buttons'
import { Page, useHeader } from '../../../../ui/page/Page'
import { EmptyState } from '../../../../ui/small/EmptyState'
import { QXText } from '../../../../ui/text/QXText'
import { QXImage } from '../../../../ui/touch/QXImage'
import { openAlexaHelp, openGoogleHelp } from '../help'
import { asksGuest } from '../linkAccount'
import { useLinkState } from '../useLinkState'
import { fill, readWelcome } from './fill'

type Props = ScreenProps<'ThirdpartyPlatformCorpusDetailScreen'>
/**
 * One chapter: a title, its sentences in `corpus`, and possibly a filter on the work mode.
 */
type Ability = NonNullable<Phrases['ability']>[number]

/** The names that can be put into the sentences. */
const getContext = (thing: Thing) => ({
  device: {
    name: thing.name,
    outlet: Array.from({ length: thing.template.device.size }, (_, outlet) => ({
      name: DeviceHelper.getDeviceChannelName(thing, outlet),
    })),
  },
})
/** Returns a filter for sentences that suit the device's work mode, whose field has two names. */
export function createWorkModeFilter({ protocol }: Pick<Thing, 'protocol'>): (ability: Ability) => boolean {
  // WORK_MODE steps in when workMode is undefined, so workMode wins if a device reports both.
  const { WORK_MODE, workMode = WORK_MODE } = protocol as { WORK_MODE?: unknown; workMode?: unknown }
  // A chapter without a list of values suits every device, while an empty list suits none. Both
  // sides become numbers, as either may come as text: for mode 2, the values ['1', '2'] turn into
  // [1, 2] and the chapter stays.
  return ({ filter }) => !Array.isArray(filter?.values) || filter.values.map(Number).includes(Number(workMode))
}

/** The line above the phrases, with its coloured parts. */
function Welcome({ line }: { line: string }) {
  // The name 'blue' is replaced by the theme's highlight colour, so that it fits the light and the
  // dark look. Other colours are used as they come, and parts without one get no style of their
  // own.
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  return (
    <QXText role="heading" style={phraseStyles.use().centred}>
      {readWelcome(line).map(({ text, color }, index) => (
        <QXText key={index} role="heading" style={color && { color: color === 'blue' ? highLightTextColor : color }}>
          {text}
        </QXText>
      ))}
    </QXText>
  )
}

/** The sentences on one subject, each in quotation marks. */
function Chapter({ ability, context }: { ability: Ability; context: object }) {
  const styles = phraseStyles.use()
  // Both marks go through `isolate` as one string, which is then cut at the space between them.
  // Without that space, `close` would be undefined.
  const [open, close] = isolate('“ ”').split(' ')
  return (
    <View style={styles.chapter}>
      <QXText role="value" accessibilityRole="header" style={styles.title}>
        {toText(ability.title)}
      </QXText>
      {toList<string>(ability.corpus).map((sentence, index) => (
        <View key={index} style={styles.sentence}>
          <QXText role="title" style={styles.words}>
            {open}
            {fill(toText(sentence), context).map(({ text, isName }, index) =>
              isName ? (
                <QXText key={index} role="title" style={styles.name}>
                  {text}
                </QXText>
              ) : (
                text
              ),
            )}
            {close}
          </QXText>
        </View>
      ))}
    </View>
  )
}

/** Shows what the user can say to a voice assistant about a device. */
export default observer(function ThirdpartyPlatformCorpusDetailScreen({ navigation, route }: Props) {
  const { platformObj, languageDetail, title, link } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const { platform, logo, name } = platformObj
  const styles = phraseStyles.use()
  const isAlexa = platform === PlatformType.alexa
  const isGoogle = platform === PlatformType.google
  // Hooks have to run on every render, so this one also runs for other assistants, with Alexa as
  // its argument; the next line then ignores its result.
  const isLinked = useLinkState(navigation, isGoogle ? PLATFORM_TYPE.GOOGLE : PLATFORM_TYPE.ALEXA, route.params.isBind)
  // Alexa and Google use the state from the hook; for others there is just the value that the
  // route brought.
  const isBind = isAlexa || isGoogle ? isLinked : route.params.isBind

  // `link` can be asserted here: for assistants other than Alexa and Google, `hasPage` demands a
  // link and a title, and without it neither the help text nor a button that can be pressed is
  // given.
  const openPage = () => globalNavigate('SystemBrowserScreen', { title, webUrl: { uri: link! } })
  // Guests are led to creating an account first, whichever assistant it is; openHelp does the
  // same.
  const openLink = () => {
    if (asksGuest(navigation)) return
    if (isGoogle) navigation.navigate('BindGoogleAppFlipScreen')
    else if (isAlexa) navigation.navigate('AccountLinkingStatusScreen', { state: 0 })
    else openPage()
  }
  const openHelp = () => {
    if (asksGuest(navigation)) return undefined
    if (isGoogle) return openGoogleHelp(navigation)
    return isAlexa ? openAlexaHelp(navigation) : openPage()
  }
  // False for another assistant whose route lacks the link or the title, which then gets neither
  // help nor a link button.
  const hasPage = isAlexa || isGoogle || Boolean(link && title)
  // Has to stay above the early return for missing phrases, as hooks must run in the same order on
  // each render. The help text needs a link and the button at the bottom needs its absence, so the
  // two don't show together.
  useHeader(navigation, I18n.t('VOICE_ASSISTANT'), isBind && hasPage ? I18n.t('VOICE_ADD_HELP') : undefined, openHelp)

  const head = (
    <View style={styles.head}>
      <QXImage source={logo ? { uri: logo } : Mic} imgErr={Mic} style={styles.logo} />
      <QXText role="title" accessibilityRole="header">
        {name}
      </QXText>
    </View>
  )
  // An empty object means that the phrases couldn't be loaded. The param itself must be present,
  // as Object.keys throws on undefined.
  const isMissing = !Object.keys(languageDetail).length
  // Shared by both results below: disabled when the phrases are missing, and ready to press
  // otherwise.
  const button = <MainButton name={I18n.t('LINK_NOW')} isIdle={isMissing} disabled={isMissing} onPress={openLink} />
  if (isMissing)
    return (
      <Page bottom={button}>
        {head}
        <EmptyState drawing="failed" title={I18n.t('FAILED_LOAD_DATA')} desc={I18n.t('PLEASE_TRY_AGAIN')} />
      </Page>
    )
  // `welcome` is just tested for being there; the text shown comes from `newWelcome`. The lists
  // and texts pass through toList and toText, since they come from outside the app.
  const { welcome, newWelcome, hints, ability } = languageDetail
  // Built once for all chapters. For a template of size 2, it holds the device's name and the
  // names of channels 0 and 1, in that order.
  const context = getContext(thing)
  return (
    <Page bottom={!isBind && hasPage && button}>
      {head}
      {welcome !== undefined && !!newWelcome && <Welcome line={toText(newWelcome)} />}
      {toList<Ability>(ability)
        .filter(createWorkModeFilter(thing))
        .map((one, index) => (
          <Chapter key={index} ability={one} context={context} />
        ))}
      {toList<string>(hints).map((hint, index) => (
        <View key={index} style={styles.hint}>
          <Lightbulb size={HorizontalSize(36)} color={styles.hintMark.color} />
          <QXText role="note" style={styles.hintText}>
            {toText(hint)}
          </QXText>
        </View>
      ))}
    </Page>
  )
})

/**
 * Can stand below the components that use it, as they read it when they render, after the module
 * has been evaluated. `hintMark` isn't put on an element: its colour is read for the icon.
 */
const phraseStyles = createStyles((colors) => ({
  head: { alignItems: 'center', gap: VerticalSize(20), paddingTop: VerticalSize(24) },
  logo: { width: HorizontalSize(128), height: HorizontalSize(128), borderRadius: radius.card },
  centred: { textAlign: 'center' },
  chapter: { gap: VerticalSize(16) },
  title: { marginHorizontal: HorizontalSize(34), fontWeight: '500' },
  sentence: {
    paddingVertical: VerticalSize(30),
    paddingHorizontal: HorizontalSize(34),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  words: { fontWeight: '500' },
  name: { color: colors.highLightTextColor },
  hint: { flexDirection: 'row', gap: HorizontalSize(18), marginHorizontal: HorizontalSize(34) },
  hintMark: { color: colors.descColor },
  hintText: { flex: 1 },
}))
