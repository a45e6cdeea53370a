import { useCallback, useEffect, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../../core/look/measures'
import type { ScreenNavigation } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { isolate } from '../../../../core/texts/isolate'
import { Check, type House } from '../../../../ui/icons'
import { MainButton, QuietButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { useOnce } from '../../../../ui/touch/useOnce'
import { QXText } from '../../../../ui/text/QXText'
import { asksGuest } from '../linkAccount'
import { LinkPage } from '../LinkPage'

interface Props {
  navigation: ScreenNavigation
  mark: typeof House
  /** The question, with the name of the app that asks. */
  heading: string
  /** What the app may do once it is allowed. */
  rights: readonly string[]
  note?: string
  /** Label of the button that refuses. */
  refuseText?: string
  /** Called when the user allows it; returns true to close the page. `isWanted`: the user hasn't refused meanwhile. */
  allow(isWanted: () => boolean): unknown
  /** Called when the page is left in any other way. */
  refuse?(): unknown
  /** The page has given its answer by other means, and may go without another. */
  isAnswered?(): boolean
}

/** The page on which another app asks to use the user's account. Only a press on "allow" allows it. */
export function ConsentPage({ navigation, mark, heading, rights, note, refuseText, ...answers }: Props) {
  const styles = consentStyles.use()
  const isAllowed = useRef(false)
  const isLeft = useRef(false)
  const latest = useRef(answers)
  useEffect(() => void (latest.current = answers))
  /** Refuses for a user who leaves the page without an answer. */
  const refuseUnanswered = useCallback(() => {
    const { refuse, isAnswered } = latest.current
    if (!isLeft.current && !isAllowed.current && !isAnswered?.()) refuse?.()
    isLeft.current = true
  }, [])
  useEffect(() => navigation.addListener('beforeRemove', refuseUnanswered), [navigation, refuseUnanswered])
  useEffect(() => refuseUnanswered, [refuseUnanswered]) // a session that ends takes all pages along without a word
  const [isBusy, allow] = useOnce(async () => {
    if (asksGuest(navigation)) return
    isAllowed.current = (await answers.allow(() => !isLeft.current)) === true
    if (isAllowed.current && !isLeft.current) navigation.goBack()
  })
  const { nickname, email, phoneNumber } = currentUserStore
  const account = email || phoneNumber || nickname
  return (
    <LinkPage
      mark={mark}
      state="open"
      heading={heading}
      desc={account && I18n.t('CONSENT_ACCOUNT', { account: isolate(account) })}
      button={
        <>
          <MainButton name={I18n.t('PIMRA_AUTHORIZED_ALLOW')} busy={isBusy} onPress={allow} />
          <QuietButton
            name={refuseText ?? I18n.t('CONSENT_REFUSE')}
            disabled={isBusy}
            onPress={() => navigation.goBack()}
          />
        </>
      }
    >
      <Group title={I18n.t('CONSENT_THEN')} note={note}>
        {rights.map((right) => (
          <View key={right} style={styles.right}>
            <Check size={HorizontalSize(36)} color={styles.mark.color} />
            <QXText role="body" style={styles.text}>
              {right}
            </QXText>
          </View>
        ))}
      </Group>
    </LinkPage>
  )
}

const consentStyles = createStyles((colors) => ({
  right: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(24),
    paddingVertical: VerticalSize(24),
    paddingHorizontal: HorizontalSize(30),
  },
  mark: { color: colors.highLightTextColor },
  text: { flex: 1 },
}))
