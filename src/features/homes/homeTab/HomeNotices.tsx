import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { readClosedNotices } from '../../../connectivity/content/closedNotices'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../core/module'
import { getSlot } from '../../../core/registry'
import { NoticeBar } from '../../../things/notices/NoticeBar'
import { laterView } from '../../../ui/later'
import { getHomeNotice, getLateNotices, getOffer, getPictures } from './notices'

interface Props {
  navigation: ScreenNavigation
}

const Pictures = laterView(async () => (await import('./HomePageSwiperCardComponent')).HomePageSwiperCardComponent)

/** The most urgent notice, in one line above the devices. */
export const HomeNoticeBar = observer(function HomeNoticeBar({ navigation }: Props) {
  const notice = getHomeNotice(navigation)
  return notice ? <NoticeBar notice={notice} /> : null
})

/**
 * Hints and offers. They load late, so they stand below the devices and move none of them. `isWhole`: the tab shows the
 * whole home, not one room.
 */
export const HomeOffers = observer(function HomeOffers({ navigation, isWhole }: Props & { isWhole: boolean }) {
  useEffect(() => {
    void CMSManager.getData({ type: 'NOTE' })
    void readClosedNotices()
  }, [])
  const offer = getOffer(navigation)
  return (
    <>
      {offer && <NoticeBar notice={offer} />}
      {isWhole && getSlot('homeOffers').map((Offer, index) => <Offer key={index} navigation={navigation} />)}
      {getPictures().length > 0 && <Pictures navigation={navigation} />}
      {getLateNotices(navigation).map((notice) => (
        <NoticeBar key={notice.text} notice={notice} />
      ))}
    </>
  )
})
