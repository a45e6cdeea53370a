/*
 * Shows at most one notice for the scene list. A misfit notice goes first; only without one is the
 * text from `directionalPushManager` considered, which the user can close.
 */
import { observer } from 'mobx-react-lite'
import { closeNotice, isNoticeOpen } from '../../../connectivity/content/closedNotices'
import { directionalPushManager } from '../../../connectivity/content/directionalPush'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { NoticeBar } from '../../../things/notices/NoticeBar'
import { getMisfitNotice } from '../misfits/misfitNotice'
import { QXTip } from '../../../ui/small/QXTip'

/** A warning about scenes that no longer fit their devices, or a notice of the service. */
export const SceneNotice = observer(function SceneNotice({ navigation }: { navigation: ScreenNavigation }) {
  const misfits = getMisfitNotice(navigation)
  if (misfits) return <NoticeBar notice={misfits} />
  const { content, url } = directionalPushManager.sceneList
  // Needs a text, one that hasn't been closed, and at least one scene in the store. Closing goes
  // by the text itself, so `closeNotice` gets the same content that is tested here.
  if (!content || !isNoticeOpen({ content }) || !SceneStore.sceneList.length) return null
  // Passed on only if there is a url and the browser route is registered; otherwise the tip's text
  // can't be pressed.
  const open = () => navigation.navigate('SystemBrowserScreen', { webUrl: { uri: url }, title: '' })
  return (
    <QXTip
      tipType="tipNotice"
      labelName={content}
      numberOfLines={3}
      contentOnPress={url && hasRoute('SystemBrowserScreen') ? open : undefined}
      rightOnPress={() => void closeNotice(content)}
      wrapStyle={{ marginTop: HorizontalSize(8), marginHorizontal: HorizontalSize(30) }}
    />
  )
})
