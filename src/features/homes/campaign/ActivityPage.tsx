/*
 * Shows an advertising campaign and lets the user claim its reward. The campaign and the user's
 * part in it are loaded together; the page shows a spinner until both have arrived and an error
 * with a retry if that fails. Claiming, or having taken part before, puts a dialog over the page
 * that names the reward. Closing this dialog leaves the page.
 */
import { useEffect, useState } from 'react'
import { Image, ScrollView, View } from 'react-native'
import { getThirdPartConfig } from '../../../core/config/connectivity'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, screenWidth } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Gift } from '../../../ui/icons'
import { Modal, type ModalProps } from '../../../ui/overlays/Modal'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { openPage } from '../../../things/notices/openPage'
import { ask } from '../../../things/model/askCloud'
import {
  type Campaign,
  getActivities,
  type Participation,
  thirdpartyActivity,
  thirdpartyActivityGetReward,
} from './activities'

/**
 * Resolves a path against the configured host; a path that is a full address keeps its own host.
 */
const toAddress = (path: string): string => new URL(path, getThirdPartConfig().CMS_HOST).href

/** A picture as wide as the page, in its own proportions. */
function Picture({ path }: { path?: string }) {
  // A height of 0 means that the size isn't known, and nothing is drawn then.
  const [height, setHeight] = useState(0)
  const uri = path && toAddress(path)
  // Scales the height by the same factor as the width: a picture of 800 × 400 on a screen 400 wide
  // gets 400 × 400 / 800 = 200. If its size can't be read, the picture is left out.
  useEffect(() => {
    if (uri)
      Image.getSize(
        uri,
        (width, own) => setHeight((own * screenWidth()) / width),
        () => setHeight(0),
      )
  }, [uri])
  return uri && height ? <Image source={{ uri }} style={{ width: screenWidth(), height }} /> : null
}

/** Numbered lines below a title. */
function Lines({ title, lines = [] }: { title: string; lines?: string[] }) {
  // A campaign without such lines still gets the title, with nothing below it.
  const styles = pageStyles.use()
  return (
    <Group title={title}>
      {lines.map((line, index) => (
        <View key={line} style={styles.line}>
          <QXText role="body" digits style={styles.number}>
            {index + 1}
          </QXText>
          <QXText role="body" style={styles.text}>
            {line}
          </QXText>
        </View>
      ))}
    </Group>
  )
}

/** Covers the page once the user takes part, and shows the reward. */
class Mask extends Modal<ModalProps & { reward?: string }> {
  /**
   * Opens itself on mounting, so the page shows the dialog simply by rendering it. The button
   * closes it, and `onClosed` then takes the user back.
   */
  override componentDidMount(): void {
    this.open()
  }
  override getContent() {
    return <Reward reward={this.props.reward} onPress={() => this.close()} />
  }
}
/** Says what the user has earned. */
function Reward({ reward, onPress }: { reward?: string; onPress(): void }) {
  const styles = pageStyles.use()
  // Without a named reward the dialog just says that the user is taking part.
  const title = reward ?? I18n.t('CAMPAIGN_TAKING_PART')
  return (
    <View style={styles.over}>
      <View role="dialog" aria-label={title} style={styles.reward}>
        <Gift size={HorizontalSize(96)} strokeWidth={1.4} color={styles.number.color} />
        <QXText role="title" style={styles.title}>
          {title}
        </QXText>
        <MainButton name={I18n.t('CAMPAIGN_BACK')} onPress={onPress} />
      </View>
    </View>
  )
}

/** The page of an advertising campaign: what the user has to do, and what there is to win. */
export default function ActivityPage({ navigation, route }: ScreenProps<'ActivityPage'>) {
  const { id } = route.params
  const styles = pageStyles.use()
  // Three states: undefined while loading, null after a failure, otherwise the campaign.
  const [campaign, setCampaign] = useState<Campaign | null>()
  const [{ isParticipate, reward }, setPart] = useState<Participation>({})
  const [attempt, setAttempt] = useState(0)
  // Either request rejecting leads to the error state. Raising `attempt` runs both again, and the
  // error stays on the screen until they answer.
  useEffect(() => {
    Promise.all([getActivities(id), thirdpartyActivity()]).then(
      ([about, part]) => {
        // A reply with an error or without data becomes null, not undefined, which would leave the
        // spinner turning forever.
        setCampaign((about.error === 0 && about.data) || null)
        // Without data the user counts as not taking part, and the campaign is still shown.
        setPart(part.data ?? {})
      },
      () => setCampaign(null),
    )
  }, [id, attempt])
  useHeader(navigation, campaign?.title ?? '')
  // Without a reply nothing changes and the button can be pressed again. `isParticipate` is set
  // first because the reply's data may hold the reward alone; a value for it in the data would
  // win.
  const claim = async () => {
    const reply = await ask(thirdpartyActivityGetReward)
    if (reply) setPart({ isParticipate: true, ...reply.data })
  }
  const leave = () => void (navigation.isFocused() && navigation.goBack()) // it closes with the page, too
  // Has to come before the next check, which null would pass as well and show the spinner.
  if (campaign === null) return <ErrorState onRetry={() => setAttempt(attempt + 1)} />
  if (!campaign)
    return (
      <View style={[styles.page, styles.loading]}>
        <Spinner />
      </View>
    )
  return (
    <View style={styles.page}>
      <ScrollView scrollEnabled={!isParticipate} contentContainerStyle={styles.content}>
        <View style={styles.background}>
          <Picture path={campaign.picture} />
        </View>
        <Lines title={I18n.t('CAMPAIGN_STEPS')} lines={campaign.steps} />
        <Picture path={campaign.advertisement} />
        <Group title={I18n.t('CAMPAIGN_WAYS')}>
          {campaign.ways?.map(({ title, link }) => (
            <Row key={title} name={title} onPress={link ? () => openPage(navigation, link, title) : undefined} />
          ))}
        </Group>
        <Lines title={I18n.t('CAMPAIGN_RULES')} lines={campaign.rules} />
        <MainButton name={I18n.t('CAMPAIGN_CLAIM')} onPress={() => void claim()} />
      </ScrollView>
      {isParticipate && <Mask reward={reward} onClosed={leave} />}
    </View>
  )
}

/**
 * `background` takes the first picture out of the layout, so the steps are drawn over it.
 * `box-none` lets the area around the reward ignore touches while its button still receives them.
 */
const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  content: { padding: HorizontalSize(28), gap: HorizontalSize(36) },
  background: { position: 'absolute', top: 0, start: 0 },
  loading: { justifyContent: 'center' },
  line: { flexDirection: 'row', gap: HorizontalSize(24), padding: HorizontalSize(28) },
  number: { color: colors.highLightTextColor, fontWeight: '700' },
  text: { flex: 1 },
  over: { flex: 1, justifyContent: 'center', padding: HorizontalSize(48), pointerEvents: 'box-none' },
  reward: {
    alignItems: 'center',
    gap: HorizontalSize(32),
    padding: HorizontalSize(56),
    borderRadius: radius.card,
    backgroundColor: colors.DialogBackColor,
  },
  title: { textAlign: 'center' },
}))
