import { observer } from 'mobx-react-lite'
import { Children, Fragment, isValidElement, type PropsWithChildren, type ReactNode, useLayoutEffect } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { useIsLow } from '../../core/look/useIsLow'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { QXHeader } from '../headers/QXHeader'
import { QXText } from '../text/QXText'
import { useFoot } from '../toasts/foot'
import { useOnce } from '../touch/useOnce'
import { closePage, useLeaving } from './leaving'
import { useFieldInSight } from './useFieldInSight'

type Navigation = Pick<ScreenNavigation, 'setOptions' | 'pop' | 'isFocused'>

interface Header {
  title: string
  /** Text button at the end of the header. A spinner replaces it while `onAction` is running. */
  action?: string
  onAction?(): unknown
  /** Whether leaving asks first; a function is called when the user leaves. */
  isChanged?: boolean | (() => boolean)
  /** Greys the text button, as there is nothing to save yet. A press still calls `onAction`, which closes the page or says why. */
  isPale?: boolean
  /** Asked before changes are lost, in place of the usual question. */
  question?: string
  /** The colour scheme of the header, if it isn't that of the app. */
  theme?: Scheme
}

/**
 * Sets the header of a page: title, back arrow and text button. Asks before changes are lost. Returns the press on the
 * button, for a keyboard that does the same.
 */
export function usePageHeader(
  navigation: Navigation,
  { title, action, isPale, theme, ...header }: Header,
): () => Promise<void> {
  const [busy, onRightComponentPress] = useOnce(header.onAction)
  // while it is being saved, leaving loses nothing
  const leave = useLeaving(navigation, !busy && (header.isChanged ?? false), {
    question: header.question,
    customColorScheme: theme,
  })
  useLayoutEffect(() => {
    const common = { centerText: title, onLeftComponentPress: leave, theme }
    const word = { rightComponentText: action, onRightComponentPress, isPale, busy }
    const options = action
      ? QXHeader.QXNavigationHeaderWithRightText({ ...common, ...word })
      : QXHeader.QXNavigationHeaderWithoutRightComponent(common)
    navigation.setOptions({ ...options, gestureEnabled: !leave }) // a swipe would leave without the question
  }, [navigation, title, action, leave, isPale, busy, onRightComponentPress, theme])
  return onRightComponentPress
}

/**
 * Sets the header of a page that doesn't leave this to `Page`. `action` is a text button at its end. With `isChanged`
 * false there is nothing to save: the button is grey and only closes the page. With undefined it always acts, and
 * leaving doesn't ask. A function is called when the user leaves, for records that can't be observed.
 */
export function useHeader(
  navigation: Navigation & Pick<ScreenNavigation, 'goBack'>,
  title: string,
  action?: string,
  onAction?: () => unknown,
  isChanged?: boolean | (() => boolean),
  question?: string,
): () => Promise<void> {
  const isPale = isChanged === false
  const press = isPale ? () => closePage(navigation) : onAction
  return usePageHeader(navigation, { title, action, onAction: press, isChanged, isPale, question })
}

/** The changes on a page that the user hasn't saved yet. */
export interface PageDraft {
  readonly isChanged: boolean
  /** Whether "Save" also acts without a change: for something new it asks for what is missing. */
  readonly canSave?: boolean
  /** Saves the changes. True closes the page; otherwise this has told the user what went wrong. */
  save(): unknown
}

interface HeadProps {
  navigation: Navigation & Pick<ScreenNavigation, 'goBack'>
  title: string
  draft?: PageDraft
  /** Called in place of `draft.save`. */
  save?(): unknown
  /** Replaces the text “Save”. */
  saveText?: string
  /**
   * For a page without a draft: whether there are unsaved changes, so that leaving asks first. A function is called
   * when the user leaves.
   */
  isChanged?: boolean | (() => boolean)
  /** The colour scheme of the header, if it isn't that of the app. The page itself needs a `SchemeContext`. */
  theme?: Scheme
}

/** Sets the page's header. A component of its own, so that an edit of the draft doesn't render the whole page anew. */
const Head = observer(function Head({ navigation, title, draft, save, saveText, isChanged, theme }: HeadProps) {
  const isPale = draft && !draft.isChanged && !draft.canSave
  const finish = async () => {
    if (isPale || (await (save ? save() : draft?.save())) === true) closePage(navigation)
  }
  const action = draft || save ? (saveText ?? I18n.t('SAVE')) : undefined
  const mayAsk = draft?.isChanged ?? isChanged
  usePageHeader(navigation, { title, action, onAction: finish, isChanged: mayAsk, isPale, theme })
  return null
})

/** Lists children with stable keys, so that none is mounted anew when another one appears or goes. */
const listParts = (node: ReactNode, key = ''): [key: string, part: ReactNode][] =>
  Children.toArray(node).flatMap((part) => {
    if (!isValidElement<PropsWithChildren>(part)) return [[key, part]]
    const own = `${key}${part.key}`
    return part.type === Fragment ? listParts(part.props.children, own) : [[own, part]]
  })

/**
 * The buttons below a page. On a phone held sideways they are side by side, as they would cover most of the page
 * otherwise.
 */
function Bottom({ children }: { children: ReactNode }) {
  const styles = pageStyles.use()
  const parts = listParts(children)
  const isBeside = useIsLow() && parts.length > 1
  return (
    <View style={[styles.parts, isBeside && styles.beside]}>
      {parts.map(([key, part]) => {
        const isText = isValidElement(part) && part.type === QXText
        return (
          <View key={key} style={isBeside && (isText ? styles.line : styles.half)}>
            {part}
          </View>
        )
      })}
    </View>
  )
}

interface Props extends Partial<HeadProps> {
  children?: ReactNode
  /** Buttons that stay in sight below the page, such as “Next”, “Add” or “Delete”. “Save” belongs into the header. */
  bottom?: ReactNode
  /** False for a page whose content scrolls by itself, such as a long list. */
  scrolls?: boolean
}

/**
 * A page of `Group`s. With `navigation` and `title` it has its header, too, and needs no `useHeader`:
 *
 *     <Page navigation={navigation} title={I18n.t('NAME')} draft={draft}>
 *
 * A `draft` puts "Save" into the header: pale until `draft.isChanged`, and replaced by a spinner while `draft.save()` is
 * running. When that resolves with true the page closes. The user is asked before changes are lost. The draft may be
 * observable, or a new object for each render: `{ isChanged: name !== before, save }`.
 *
 * A `save` beside the draft replaces the draft's own. Without a draft, "Save" can always be pressed, as for a first choice.
 * A page with neither applies each change at once.
 */
export function Page({ children, bottom, scrolls = true, navigation, title, ...head }: Props) {
  const styles = pageStyles.use()
  const insets = useSafeAreaInsets()
  const foot = useFoot()
  const field = useFieldInSight()
  const content = [styles.content, !bottom && { paddingBottom: insets.bottom + VerticalSize(40) }]
  return (
    <View style={styles.page}>
      {navigation && title !== undefined && <Head {...{ navigation, title, ...head }} />}
      {scrolls ? (
        <ScrollView {...field} keyboardShouldPersistTaps="handled" style={styles.fill} contentContainerStyle={content}>
          {children}
        </ScrollView>
      ) : (
        <View style={styles.fill}>{children}</View>
      )}
      {bottom && (
        <View onLayout={foot} style={[styles.bottom, { paddingBottom: insets.bottom + VerticalSize(24) }]}>
          <Bottom>{bottom}</Bottom>
        </View>
      )}
    </View>
  )
}

const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  fill: { flex: 1 },
  content: { flexGrow: 1, gap: VerticalSize(36), padding: HorizontalSize(28) },
  bottom: { paddingTop: VerticalSize(20), paddingHorizontal: HorizontalSize(28) },
  parts: { gap: VerticalSize(16) },
  beside: { flexDirection: 'row-reverse', flexWrap: 'wrap' },
  line: { width: '100%' },
  half: { flexGrow: 1, flexBasis: '40%' },
}))
