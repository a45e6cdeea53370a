import { observer } from 'mobx-react-lite'
import { closeNotice, isOpen } from '../../../connectivity/content/closedNotices'
import { directionalPushManager } from '../../../connectivity/content/directionalPush'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { QXTip } from '../../../ui/small/QXTip'

/** What the service has to say about scenes. */
export const SceneNotice = observer(function SceneNotice({ navigation }: { navigation: ScreenNavigation }) {
  const { content, url } = directionalPushManager.sceneList
  if (!content || !isOpen({ content }) || !SceneStore.sceneList.length) return null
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
