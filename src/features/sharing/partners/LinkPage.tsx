/*
 * Lays out the page that the partner and assistant screens share: two discs with the link's state
 * between them, a heading, an optional description, the caller's content, and a foot with the main
 * button and text links. It holds no state and starts nothing itself; callers pass the state to
 * show and the functions to run.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { Check, Ellipsis, House, X } from '../../../ui/icons'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/**
 * `House` only lends its type here, so that any icon with the same props can serve as a mark.
 */
type Mark = typeof House

/** A partner's mark on a disc. */
export function PartnerMark({ mark: Icon, size = 88 }: { mark: Mark; size?: number }) {
  // The icon takes half the disc: 44 in the default 88, 68 in the 136 of the pair. Above 100 its
  // stroke is thinner, 1.6 instead of 2.
  const styles = linkStyles.use()
  return (
    <View style={[styles.disc, { width: Size(size), height: Size(size) }]}>
      <Icon size={Size(size / 2)} color={styles.ink.color} strokeWidth={size > 100 ? 1.6 : 2} />
    </View>
  )
}

/**
 * `LinkState` is derived from these keys, so a state added here becomes valid for callers and
 * can't lack an icon.
 */
const stateIcons = { open: Ellipsis, linked: Check, failed: X }
export type LinkState = keyof typeof stateIcons

/** The marks of the partner and of this app, and between them the state of the link. */
function Pair({ mark, state }: { mark: Mark; state: LinkState }) {
  // The app's own disc repeats by hand what `PartnerMark` works out for size 136: an icon of 68
  // with a stroke of 1.6. Change the sizes together, or the two discs no longer match. `own` must
  // follow `disc` in the style list, because its background replaces the grey one.
  const styles = linkStyles.use()
  const StateIcon = stateIcons[state]
  return (
    <View style={styles.pair}>
      <PartnerMark mark={mark} size={136} />
      <StateIcon size={Size(48)} color={state === 'failed' ? styles.failed.color : styles.ink.color} />
      <View style={[styles.disc, styles.own]}>
        <House size={Size(68)} color={styles.ownInk.color} strokeWidth={1.6} />
      </View>
    </View>
  )
}

/** Another action of the page, as a link at its foot. */
export type FootLink = readonly [name: string, onPress: () => unknown]

interface Props {
  /** Given together with `title`; without them the page has a header of its own. */
  navigation?: ScreenNavigation
  title?: string
  mark: Mark
  state: LinkState
  heading: string
  desc?: string
  children?: ReactNode
  /** The page's main button. */
  button?: ReactNode
  /**
   * Falsy entries are allowed so that callers can write `condition && [name, action]` in place;
   * the empty string covers conditions that are strings.
   */
  links?: readonly (FootLink | false | undefined | '')[]
}

/** A page about one partner and the user's account: they are linked, or will be, or couldn't. */
export function LinkPage({ navigation, title, mark, state, heading, desc, children, button, links = [] }: Props) {
  const styles = linkStyles.use()
  // The type guard tells TypeScript that only real links remain, which the destructuring below
  // needs. Each name also serves as the React key, so the names on one page must differ.
  const shown = links.filter((link): link is FootLink => Boolean(link))
  const foot = (
    <>
      {button}
      {shown.length > 0 && (
        <View style={styles.links}>
          {shown.map(([name, onPress]) => (
            <QXTouchableOpacity key={name} accessibilityLabel={name} onPress={onPress} style={styles.link}>
              <QXText role="body" style={styles.linkText}>
                {name}
              </QXText>
            </QXTouchableOpacity>
          ))}
        </View>
      )}
    </>
  )
  // `foot` goes to `Page` as its bottom part, apart from the heading and the caller's children.
  // Without links, the row for them is left out entirely, along with its spacing.
  return (
    <Page navigation={navigation} title={title} bottom={foot}>
      <View style={styles.head}>
        <Pair mark={mark} state={state} />
        <QXText role="title" accessibilityRole="header" style={styles.centred}>
          {heading}
        </QXText>
        {!!desc && (
          <QXText role="value" style={styles.centred}>
            {desc}
          </QXText>
        )}
      </View>
      {children}
    </Page>
  )
}

const linkStyles = createStyles((colors) => ({
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  ink: { color: colors.highLightTextColor },
  failed: { color: colors.errorTextColor },
  own: { width: Size(136), height: Size(136), backgroundColor: colors.buttonBackgroundColor },
  ownInk: { color: colors.buttonTitleColor },
  pair: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(28), marginBottom: VerticalSize(28) },
  head: {
    alignItems: 'center',
    gap: VerticalSize(16),
    paddingTop: VerticalSize(60),
    paddingBottom: VerticalSize(20),
    paddingHorizontal: HorizontalSize(30),
  },
  centred: { maxWidth: '100%', textAlign: 'center' }, // an address may be longer than the line
  links: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: HorizontalSize(56) },
  link: { minHeight: 44, justifyContent: 'center' },
  linkText: { color: colors.highLightTextColor, fontWeight: '500' },
}))
