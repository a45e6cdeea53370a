/*
 * Draws a row of chips, one for each partner that the shared suggestions object currently shows.
 * The list asks that object to load once there is a connection, and as an observer it draws again
 * when the loaded suggestions arrive. A press on a chip fetches the code that opens the partner's
 * page, and its cross has the shared object hide the partner, so a chip keeps no state of its own.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { ScrollView, View } from 'react-native'
import { nameFailure } from '../../../../connectivity/http/failure'
import { GA_eventTrackClick } from '../../../../connectivity/statistics/GAEventUtil'
import { CUSTOM_GA_PARAMS } from '../../../../connectivity/statistics/events'
import { LogUtil } from '../../../../core/log/LogUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenNavigation } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { I18n } from '../../../../core/texts/I18n'
import { X } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { getName, partners } from '../partners'
import { type Suggestion, suggestions } from './suggestions'

/** One suggested partner. A press opens the page that links it. */
function Chip({ partner, navigation }: { partner: Suggestion['partner']; navigation: ScreenNavigation }) {
  const styles = chipStyles.use()
  const { mark: Mark } = partners[partner]
  const name = getName(partner)
  const text = I18n.t('PARTNER_LINK_WITH', { name })
  const open = () => {
    // The page's code is fetched only on a press. The second function answers a failed fetch, not
    // an error from openPartner itself.
    void import('../openPartner').then(
      (part) => part.openPartner(navigation, partner),
      () => toast('CURRENT_NETWORK_NOT_USABLE'),
    )
    // Counted without waiting for the fetch, so a press that ends in the toast counts, too.
    GA_eventTrackClick(CUSTOM_GA_PARAMS.ConnectThirdPartyClick)
  }
  return (
    <View style={styles.chip}>
      <QXTouchableOpacity accessibilityRole="button" accessibilityLabel={text} onPress={open} style={styles.press}>
        <Mark size={HorizontalSize(36)} color={styles.mark.color} />
        <QXText role="value" style={styles.text}>
          {text}
        </QXText>
      </QXTouchableOpacity>
      <QXTouchableOpacity
        accessibilityRole="button"
        accessibilityLabel={I18n.t('PARTNER_DISMISS', { name })}
        onPress={() => suggestions.dismiss(partner)}
        style={styles.close}
      >
        <X size={HorizontalSize(30)} color={styles.cross.color} />
      </QXTouchableOpacity>
    </View>
  )
}

/** Suggests partners whose apps are on the phone, but which aren't linked yet. */
export default observer(function ThirdPartSupportList({ navigation }: { navigation: ScreenNavigation }) {
  const styles = chipStyles.use()
  const { apikey } = currentUserStore
  // Read while drawing, so that the observer notices when the list changes, for example after a
  // dismissal.
  const shown = suggestions.shown.map(({ partner }) => partner)
  const { isNetConnected } = netWorkStore.network
  // asked once for each user; without an answer, again with the next connection
  const loadedFor = useRef('')
  useEffect(() => {
    // After a load that returned true for a user, losing and regaining the connection stops here,
    // while a change to another apikey gets through.
    if (!isNetConnected || loadedFor.current === apikey) return
    // Only true notes the user. After false or an error the ref keeps its old value, so the next
    // change of user or connection tries again. Writing to a ref doesn't draw the list again.
    suggestions.load().then(
      (isLoaded) => void (isLoaded && (loadedFor.current = apikey)),
      (error: unknown) => LogUtil.warn('ThirdPartSupportList ', nameFailure(error)),
    )
  }, [apikey, isNetConnected])
  // Has to stay below the effect: the list is empty until the first load, so returning earlier
  // would keep that load from ever starting, and would change the number of hooks between renders.
  if (!shown.length) return null
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {shown.map((partner) => (
        <Chip key={partner} partner={partner} navigation={navigation} />
      ))}
    </ScrollView>
  )
})

/**
 * Stands below the components, which read it only when they are drawn, after the whole module has
 * run. The press area has padding at its start only, as the close button's square of 44 already
 * leaves room at the other end; paddingStart changes sides in a right-to-left layout.
 */
const chipStyles = createStyles((colors) => ({
  row: { gap: HorizontalSize(16), paddingHorizontal: HorizontalSize(20), paddingBottom: HorizontalSize(20) },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.veilColor,
  },
  press: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(14),
    paddingStart: HorizontalSize(26),
  },
  mark: { color: colors.highLightTextColor },
  text: { color: colors.textColor },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  cross: { color: colors.descColor },
}))
