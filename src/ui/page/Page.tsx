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
import { ToastUtil } from '../toasts/ToastUtil'
import { useOnce } from '../touch/useOnce'
import { leave, useLeaving } from './leaving'
import { useFieldInSight } from './useFieldInSight'

type Navigation = Pick<ScreenNavigation, 'setOptions' | 'pop' | 'isFocused'>

export { useOnce }

interface Header {
  title: string
  /** A button of text at the end. It turns for as long as what it does takes. */
  action?: string
  onAction?(): unknown
  /** Whether leaving asks first; a function is called when the user leaves. */
  isChanged?: boolean | (() => boolean)
  /** There is nothing to save yet. */
  isPale?: boolean
  question?: string
  /** In place of the app's scheme. */
  theme?: Scheme
}

export function usePageHeader(navigation: Navigation, { title, action, isPale, theme, ...header }: Header): void {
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
}

/**
 * The header of a page that doesn't leave it to `Page`. While `isChanged` is false there is nothing to save: the word is pale,
 * and the action has only to close the page. `undefined` is for what can be saved as it stands, as a first choice. A function is
 * for records that change without telling the page: it is asked when the user leaves, and the word is never pale.
 */
export function useHeader(
  navigation: Navigation,
  title: string,
  action?: string,
  onAction?: () => unknown,
  isChanged?: boolean | (() => boolean),
  question?: string,
): void {
  usePageHeader(navigation, { title, action, onAction, isChanged, isPale: isChanged === false, question })
}

/** What a page keeps to itself until the user saves it. */
export interface PageDraft {
  readonly isChanged: boolean
  /** What is new can be saved as it stands. */
  readonly canSave?: boolean
  /** What a change still lacks before it can be saved. */
  readonly missing?: string
  /** True closes the page; otherwise it has told what went wrong. */
  save(): unknown
}

interface HeadProps {
  navigation: Navigation & Pick<ScreenNavigation, 'goBack'>
  title: string
  draft?: PageDraft
  save?(): unknown
  /** In place of the word "Save". */
  saveText?: string
  /** For a page without a draft: whether leaving would lose something, and asks first. A function is called when the user leaves. */
  isChanged?: boolean | (() => boolean)
  /** Of the header, where it isn't the app's: the page itself stands in a `SchemeContext`. */
  theme?: Scheme
}

const Head = observer(function Head({ navigation, title, draft, save, saveText, isChanged, theme }: HeadProps) {
  const isPale = draft && !(draft.canSave ?? draft.isChanged)
  const finish = async () => {
    if (isPale && draft.isChanged) return ToastUtil.showToast(draft.missing ?? I18n.t('SAVE_INCOMPLETE'))
    if (isPale || (await (save ? save() : draft?.save())) === true) leave(navigation)
  }
  const action = draft || save ? (saveText ?? I18n.t('SAVE')) : undefined
  const mayAsk = draft?.isChanged ?? isChanged
  usePageHeader(navigation, { title, action, onAction: finish, isChanged: mayAsk, isPale, theme })
  return null
})

/** Its children with stable keys: none is mounted anew when another one appears or goes. */
const listParts = (node: ReactNode, key = ''): [key: string, part: ReactNode][] =>
  Children.toArray(node).flatMap((part) => {
    if (!isValidElement<PropsWithChildren>(part)) return [[key, part]]
    const own = `${key}${part.key}`
    return part.type === Fragment ? listParts(part.props.children, own) : [[own, part]]
  })

/** Sideways, two buttons stand side by side: one above the other they would cover most of the page. */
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
  /** Stays in sight: what leads on or acts (next, add, invite, delete). Saving has its word in the header. */
  bottom?: ReactNode
  /** For a page that is a list of its own. */
  scrolls?: boolean
}

/**
 * A page of `Group`s. With `navigation` and `title` it has its header, too, and needs no `useHeader`:
 *
 *     <Page navigation={navigation} title={I18n.t('NAME')} draft={draft}>
 *
 * A `draft` puts "Save" into the header: pale until `draft.isChanged`, turning while `draft.save()` is on its way; when that
 * answers true the page closes. Leaving with changes asks. The draft may be observable, or a new object for each render:
 * `{ isChanged: name !== before, save }`. A `save` beside it does more than the draft's own; one alone is for what can
 * always be saved, as a first choice. A page with neither acts at once.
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
