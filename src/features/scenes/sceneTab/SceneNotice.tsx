import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { directionalPushManager } from '../../../connectivity/content/directionalPush'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { QXTip } from '../../../ui/small/QXTip'

/** What the service has to say about scenes. */
export const SceneNotice = observer(function SceneNotice({ navigation }: { navigation: ScreenNavigation }) {
  const { content, url } = directionalPushManager.sceneList
  if (!content) return null
  const open = () => navigation.navigate('SystemBrowserScreen', { webUrl: { uri: url }, title: '' })
  return (
    <QXTip
      tipType="tipNotice"
      labelName={content}
      numberOfLines={3}
      contentOnPress={url && hasRoute('SystemBrowserScreen') ? open : undefined}
      rightOnPress={() => runInAction(() => (directionalPushManager.sceneList = {}))}
      wrapStyle={{ marginTop: HorizontalSize(8), marginHorizontal: HorizontalSize(30) }}
    />
  )
})
