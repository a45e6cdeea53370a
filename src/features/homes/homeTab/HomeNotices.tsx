import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { useWindowDimensions } from 'react-native'
import { readClosedNotices } from '../../../connectivity/content/closedNotices'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../core/module'
import { freshness } from '../../../things/model/freshness'
import { NoticeBar } from '../../../things/notices/NoticeBar'
import { getHomeNotice } from './notices'

/** On a phone that lies on its side the devices need the height. */
const leastHeight = 480

/**
 * What can wait comes only while nobody looks: it moves the devices, and somebody may be about to press one. True once the
 * line has its place.
 */
function useRoom(navigation: ScreenNavigation, isWanted: boolean): boolean {
  const [hasRoom, setRoom] = useState(false)
  useEffect(() => {
    const follow = () => setRoom(isWanted)
    if (isWanted && (!navigation.isFocused() || freshness.state === 'loading')) follow()
    return navigation.addListener('blur', follow)
  }, [navigation, isWanted])
  return hasRoom
}

/** One line above the devices, and nothing at all when there is nothing to say. */
export const HomeNoticeBar = observer(function HomeNoticeBar({ navigation }: { navigation: ScreenNavigation }) {
  const { height } = useWindowDimensions()
  useEffect(() => {
    void CMSManager.getData({ type: 'NOTE' })
    void readClosedNotices()
  }, [])
  const notice = getHomeNotice(navigation)
  const hasRoom = useRoom(navigation, Boolean(notice))
  const isShown = notice?.isWarning || (hasRoom && height >= leastHeight)
  return notice && isShown ? <NoticeBar notice={notice} /> : null
})
