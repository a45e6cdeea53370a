/*
 * Shows the partners as cards, linked ones first, and opens a partner when its card is pressed. On
 * loading, the link states are read into the shared `partnerLinks`, and only after a successful
 * read is the user offered to renew an expired link. Rendering then derives the groups, the notes
 * and the card states from `partnerLinks` and the user's region, keeping no copy of its own.
 * Partners that the region lacks stay visible but can't be pressed, unless they are already
 * linked.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { type Linkable, linkable, partnerLinks } from '../../../connectivity/partners/partnerLinks'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { tellCloudFailure } from '../../../things/changes/stored'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ChevronDown, ChevronUp } from '../../../ui/icons'
import { Page } from '../../../ui/page/Page'
import { useLoaded } from '../../../ui/page/useLoaded'
import { ErrorState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { openPartner } from './openPartner'
import { PartnerCard } from './PartnerCard'
import { partners } from './partners'
import { useFreshLinks } from './useLinkState'

/**
 * Copied before sorting, because `sort` would reorder the shared `linkable` in place. Higher
 * numbers come first and a missing one counts as 0: 5, none, 2 becomes 5, 2, none. Equal numbers
 * keep their order from `linkable`.
 */
const sortedPartners = [...linkable].sort((a, b) => (partners[b].sortNumber ?? 0) - (partners[a].sortNumber ?? 0))

/** Whether the partner isn't available in the user's region. */
const isAbroad = (type: Linkable) => Boolean(partners[type].onlySupportCn) && currentUserStore.userRegion !== 'cn'

/** The partners in two groups: linked ones, and others with those last that the user's region doesn't have. */
function getGroups(): { linked: Linkable[]; others: Linkable[] } {
  // Read anew on each call, so a partner changes groups as soon as the page renders with its new
  // state. Both groups inherit the order of `sortedPartners`.
  const linked = sortedPartners.filter((type) => partnerLinks.get(type).isLinked)
  const open = sortedPartners.filter((type) => !linked.includes(type))
  // The two filters split `open` without loss or overlap. With A, B and C open and only A abroad,
  // the result is B, C, A.
  return { linked, others: [...open.filter((type) => !isAbroad(type)), ...open.filter(isAbroad)] }
}

/** Offers to renew a link that the partner no longer takes; the first one if there are several. */
function tellExpired(navigation: ScreenNavigation): void {
  // A partner without an `expired` text is passed over, even if its link has expired. This check
  // is what makes the `!` on the title below hold.
  const type = sortedPartners.find((one) => partnerLinks.get(one).isExpired && partners[one].expired)
  // Reading the links takes time, and the user may have moved to another screen meanwhile; the
  // dialog would then appear over that one.
  if (!type || !navigation.isFocused()) return
  DialogUtil.createWarnDialog({
    title: I18n.t(partners[type].expired!),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('RE_BIND'),
    // `void` drops the promise, since the dialog's callback has no use for it.
    confirmCallBack: () => void openPartner(navigation, type),
  })
}

const Heading = ({ text }: { text: TextKey }) => (
  <QXText role="note" accessibilityRole="header" style={listStyles.use().heading}>
    {I18n.t(text)}
  </QXText>
)

/** Lets users ask for a partner that is missing in the list. */
function Missing({ navigation }: { navigation: ScreenNavigation }) {
  const styles = listStyles.use()
  const [isOpen, setOpen] = useState(false)
  const Arrow = isOpen ? ChevronUp : ChevronDown
  return (
    <View>
      <QXTouchableOpacity
        accessibilityRole="button"
        accessibilityLabel={I18n.t('MORE_PLATFORM_INSTRUCTION')}
        aria-expanded={isOpen}
        timeOutInterval={-1}
        onPress={() => setOpen(!isOpen)}
        style={styles.more}
      >
        <QXText role="note" style={styles.moreText}>
          {I18n.t('MORE_PLATFORM_INSTRUCTION')}
        </QXText>
        <Arrow size={HorizontalSize(36)} color={styles.arrow.color} />
      </QXTouchableOpacity>
      {isOpen && (
        <QXTouchableOpacity
          accessibilityRole="button"
          onPress={() => navigation.navigate('NewFeedBackPairScreen', { isPair: true })}
          style={styles.missing}
        >
          <QXText role="value">{I18n.t('LINK_WITH_MORE_PLT')} </QXText>
          <QXText role="value" style={styles.tell}>
            {I18n.t('TAP_TO_FEEDBACK')}
          </QXText>
        </QXTouchableOpacity>
      )}
    </View>
  )
}

/** Lists the partners that can be linked: other makers, whose devices then join the home, and voice assistants. */
export default observer(function AddThirdPartyDeviceScreen({ navigation }: ScreenProps<'AddThirdPartyDeviceScreen'>) {
  const styles = listStyles.use()
  // The failure is thrown again so that it reaches `useLoaded`; swallowing it here would make the
  // load look successful and run `tellExpired` on states that weren't read. The message itself
  // appears only while this screen is in front.
  const { hasFailed, retry } = useLoaded('links', async () => {
    await partnerLinks.readLinkStates().catch((failure: unknown) => {
      if (navigation.isFocused()) tellCloudFailure(failure)
      throw failure
    })
    tellExpired(navigation)
  })
  useFreshLinks(navigation)
  const { isUnknown } = partnerLinks
  const { linked, others } = getGroups()
  const renderCard = (type: Linkable) => {
    const partner = partners[type]
    const { isLinked, isExpired, isFinished } = partnerLinks.get(type)
    // A link made earlier stays manageable when the user's region doesn't offer the partner, so
    // only unlinked partners from abroad lose their `onPress`.
    const isHere = isLinked || !isAbroad(type)
    // Expiry is tested first and so wins: a partner that is linked, unfinished and expired reads
    // 'PARTNER_EXPIRED'. A finished link shows the same description as an unlinked partner.
    const note = isExpired ? 'PARTNER_EXPIRED' : isLinked && !isFinished ? 'PARTNER_UNFINISHED' : partner.desc
    const state = isExpired ? 'expired' : isLinked ? 'linked' : 'open'
    return (
      <PartnerCard
        key={type}
        partner={partner}
        state={isUnknown ? 'waiting' : state}
        line={I18n.t(isHere ? note : 'ONLY_SUPPORT_MAINLAND_CHINA')}
        onPress={isHere ? () => void openPartner(navigation, type) : undefined}
      />
    )
  }
  const title = I18n.t('LINK_ACCOUNTS')
  // The error page needs both conditions. If a read fails while the states are already known, the
  // list stays and only the failure message is shown.
  if (isUnknown && hasFailed)
    return (
      <Page navigation={navigation} title={title}>
        <ErrorState onRetry={retry} />
      </Page>
    )
  return (
    <Page navigation={navigation} title={title}>
      <View style={styles.list}>
        {linked.length > 0 && <Heading text="LINKED" />}
        {linked.map(renderCard)}
        {linked.length > 0 && <Heading text="UNLINKED" />}
        {others.map(renderCard)}
      </View>
      <Missing navigation={navigation} />
    </Page>
  )
})

/**
 * Declared below the components that use it, which works because they call `use()` only when they
 * render, after the whole module has run.
 */
const listStyles = createStyles((colors) => ({
  list: { gap: VerticalSize(20) },
  heading: { marginTop: VerticalSize(12), marginHorizontal: HorizontalSize(30), fontWeight: '500' },
  more: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(8),
    marginHorizontal: HorizontalSize(30),
  },
  moreText: { fontWeight: '500' },
  arrow: { color: colors.descColor },
  missing: { minHeight: 44, flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: HorizontalSize(30) },
  tell: { color: colors.highLightTextColor, fontWeight: '500' },
}))
