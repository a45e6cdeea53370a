/*
 * Offers the user ways to share an article's address and carries out the chosen one. `sharePage`
 * is the entry: on iOS it hands title and address to the system's share module and is done,
 * elsewhere it opens a sheet. A press there closes the sheet and goes through `shareBy`, which
 * counts the choice, looks up its function by key and turns a thrown failure into a toast. The
 * functions show their own toasts for the other outcomes, so `shareBy` needs no result from them.
 */
import { View } from 'react-native'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { Routes } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { AndroidReactModule } from '../../../native/general'
import { phone } from '../../../native/phone'
import { PhoneModule } from '../../../native/services'
import { InstalledAppsModule, QXShareModule, SocialShareModule, WXApiModule } from '../../../native/sharing'
import { Aperture, Copy, MessageCircle, Share2 } from '../../../ui/icons'
import { QXActionSheet } from '../../../ui/lists/QXActionSheet'
import { openLayer } from '../../../ui/overlays/layers'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

type Page = Pick<Routes['SystemBrowserScreen'], 'shareTitle' | 'shareDescription'> & { address: string }
type ShareWay = 'facebook' | 'twitter' | 'session' | 'timeline' | 'copy'

/**
 * The name becomes the end of the event: 'ENTER' is submitted as `ARTICLE_SHARE_ENTER`, the key
 * 'copy' as `ARTICLE_SHARE_COPY`.
 */
const countShare = (name: string): void =>
  StatisticsUtil.onSubmitStatisticsEvent('ARTICLE_SHARE', 'ARTICLE_SHARE', `ARTICLE_SHARE_${name}`)

async function shareOnFacebook({ address }: Page): Promise<void> {
  const content = { contentType: 'link', contentUrl: address } as const
  // Ends without a toast if the dialog can't show this content.
  if (!(await QXShareModule.canFBShow(content))) return
  const { isCancelled } = await QXShareModule.showFBDialog(content)
  // Closing the dialog is a normal result and not an exception, so it has to be told apart here;
  // the catch in `shareBy` would not notice it.
  toast(isCancelled ? 'SHARE_CANCEL' : 'ARTICLE_SHARED')
}

async function shareOnWeChat(type: 'session' | 'timeline', page: Page): Promise<void> {
  if (!(await WXApiModule.hasInstallWXApp())) return toast('UNINSTALL_WX')
  const { address, shareTitle = '', shareDescription = '' } = page
  await WXApiModule.shareUrlToWeChat({
    type,
    webpageUrl: address,
    description: shareDescription,
    title: shareTitle,
  })
  toast('ARTICLE_SHARED')
}

/**
 * The `Record` type makes the compiler demand a function for each `ShareWay`. Some return a
 * promise and some nothing, which is why the result is `unknown` and `shareBy` simply awaits it.
 */
const shareFunctions: Record<ShareWay, (page: Page) => unknown> = {
  facebook: shareOnFacebook,
  // `filter(Boolean)` drops a missing or empty title, so the text is then the address alone,
  // without a space before it.
  twitter: ({ shareTitle, address }) =>
    InstalledAppsModule.shareOnTwitter({ text: [shareTitle, address].filter(Boolean).join(' ') }, (error) => {
      // An error handed to this callback isn't thrown, so the catch in `shareBy` can't see it and
      // the toast must be shown here.
      if (error) toast('SHARE_FAIL')
    }),
  session: (page) => shareOnWeChat('session', page),
  timeline: (page) => shareOnWeChat('timeline', page),
  copy({ address }) {
    PhoneModule.setClipboard(address)
    toast('COPY_SUCCESS')
  },
}

/** The ways to share that the sheet offers, which depend on the user's region and the app's store. */
function getShareWays(): { key: ShareWay; text: string; icon: typeof Copy }[] {
  // `as const` keeps the key as the literal 'copy'; as a plain string it would not fit `ShareWay`.
  const copy = { key: 'copy', text: I18n.t('SHARE_TITLE_COPY'), icon: Copy } as const
  if (currentUserStore.userRegion === 'cn')
    return [
      { key: 'session', text: I18n.t('SHARE_TITLE_WECHAT'), icon: MessageCircle },
      { key: 'timeline', text: I18n.t('SHARE_TITLE_MOMENTS'), icon: Aperture },
      copy,
    ]
  // This Android module is asked only when the sheet is rendered, which `sharePage` rules out on
  // iOS by returning earlier.
  const hasFacebook = AndroidReactModule.getPackageChannelSync() === 'google'
  return [
    ...(hasFacebook ? [{ key: 'facebook', text: 'Facebook', icon: Share2 } as const] : []),
    { key: 'twitter', text: 'Twitter', icon: Share2 },
    copy,
  ]
}

/**
 * `onPick` without a key means that the user has closed the sheet without a choice.
 */
function ShareSheet({ onPick }: { onPick(key?: ShareWay): void }) {
  const styles = sheetStyles.use()
  return (
    <QXActionSheet title={I18n.t('SHARE')} onPressClose={() => onPick()} onPressBlank={() => onPick()}>
      <View style={styles.items}>
        {getShareWays().map(({ key, text, icon: Icon }) => (
          <QXTouchableOpacity key={key} accessibilityLabel={text} style={styles.item} onPress={() => onPick(key)}>
            <View style={styles.disc}>
              <Icon size={HorizontalSize(44)} color={styles.text.color as string} />
            </View>
            <QXText role="note" style={styles.text}>
              {text}
            </QXText>
          </QXTouchableOpacity>
        ))}
      </View>
    </QXActionSheet>
  )
}

/**
 * Counts the choice before trying it, so cancelled and failed attempts are in the number too.
 */
async function shareBy(key: ShareWay, page: Page): Promise<void> {
  countShare(key.toUpperCase())
  try {
    // The `await` has to stay inside the `try`: a promise that is merely returned or dropped would
    // reject past the catch.
    await shareFunctions[key](page)
  } catch {
    toast('SHARE_FAIL')
  }
}

/** Lets the user share an article: the address that the browser was opened with, not the page that it shows now. */
export function sharePage(page: Page): void {
  countShare('ENTER')
  if (phone.isIOS) return SocialShareModule.share({ text: page.shareTitle ?? '', url: page.address })
  // `layer` is declared further down, which works because this function first runs on a press,
  // after `openLayer` has returned.
  const onPick = (key?: ShareWay) => {
    layer.close()
    if (key) void shareBy(key, page)
  }
  const layer = openLayer(<ShareSheet onPick={onPick} />)
}

/**
 * Three items of 33.33% come to 99.99% of the width, so a row holds three and a fourth would wrap.
 */
const sheetStyles = createStyles((colors) => ({
  items: { flexDirection: 'row', flexWrap: 'wrap', paddingVertical: HorizontalSize(32) },
  item: { width: '33.33%', alignItems: 'center', gap: HorizontalSize(16), paddingVertical: HorizontalSize(16) },
  disc: {
    width: HorizontalSize(104),
    height: HorizontalSize(104),
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.inputColor,
  },
  text: { color: colors.textColor },
}))
