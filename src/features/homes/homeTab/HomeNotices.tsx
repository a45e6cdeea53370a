import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { useWindowDimensions } from 'react-native'
import { readClosedNotices } from '../../../connectivity/content/closedNotices'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../core/module'
import { NoticeBar } from '../../../things/notices/NoticeBar'
import { getHomeNotice } from './notices'

/** On a phone that lies on its side the devices need the height. */
const leastHeight = 480

/** One line above the devices, and nothing at all when there is nothing to say. */
export const HomeNoticeBar = observer(function HomeNoticeBar({ navigation }: { navigation: ScreenNavigation }) {
  const { height } = useWindowDimensions()
  useEffect(() => {
    void CMSManager.getData({ type: 'NOTE' })
    void readClosedNotices()
  }, [])
  const notice = getHomeNotice(navigation)
  return notice && (height >= leastHeight || notice.isWarning) ? <NoticeBar notice={notice} /> : null
})
