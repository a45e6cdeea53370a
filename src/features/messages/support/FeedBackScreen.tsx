/*
 * Collects words, pictures and contact details for a support request, checks them and sends them
 * as a ticket. A press on the button runs verify, starts the log upload beside the request, and
 * hands the ticket's work to sendToSupport. The page closes only after the ticket has been taken,
 * so a failure leaves the form filled in for another try. The last of the chosen types sets the
 * title and whether a phone number is asked for.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import { getLogTitle, uploadLogFile } from '../../../connectivity/uploads/feedbackLog'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenProps } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { I18n } from '../../../core/texts/I18n'
import { tidyNumber } from '../../../core/util/phoneNumber'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'
import { toast } from '../../../ui/toasts/ToastUtil'
import { AttachmentRow } from './AttachmentRow'
import type { FeedbackAttachment } from './attachments'
import { upLoadTicket } from './sendRequest'
import { sendToSupport } from './send'
import { WordsBox } from './WordsBox'

/**
 * Both bounds are allowed: 5 and 20 characters pass, 4 and 21 don't. The number is counted as it
 * stands in the field, after tidyNumber and trim.
 */
const minPhoneLength = 5
const maxPhoneLength = 20

/** Sends the log once, also when the request fails and is sent again. */
function useLogOnce() {
  // Holds the upload that is running or has succeeded. Empty means that the next call may send. A
  // ref is enough, as nothing on the page shows it.
  const sending = useRef<Promise<unknown>>(undefined)
  return (title: string, content: string): void => {
    // While a promise is held, ??= starts no second upload, even if the words have changed since.
    sending.current ??= uploadLogFile({ title, content }).then(
      ({ error }) => {
        // An error in the answer also counts as a failure and frees the place for the next try.
        if (error) sending.current = undefined
      },
      (error: unknown) => {
        // The caller doesn't wait for this promise, so a rejection has to be caught here or it
        // would go unhandled.
        LogUtil.warn('feedback log ', nameFailure(error))
        sending.current = undefined
      },
    )
  }
}

/** The form of a request whose topic was chosen on the pages before. */
export default observer(function FeedBackScreen({ navigation, route }: ScreenProps<'FeedBackScreen'>) {
  const { selectTypes } = route.params
  const { at, email: ownEmail, phoneNumber: ownNumber, userRegion } = currentUserStore
  // An empty list of types or a type without the flag asks for no number.
  const needPhone = selectTypes.at(-1)?.needPhoneNumber ?? false
  // A signed-in user starts with their own address. If they have one, the field isn't shown and
  // this value is sent as the contact.
  const [email, setEmail] = useState(at ? ownEmail : '')
  // The setter goes to AttachmentRow as onChange, which hands it functions of the present list.
  const [images, setImages] = useState<readonly FeedbackAttachment[]>([])
  const [feedbackContent, setFeedbackContent] = useState('')
  const [phoneNumber, setPhoneNumber] = useState('')
  const emailFault = useFault()
  const wordsFault = useFault()
  const phoneFault = useFault()
  const sendLog = useLogOnce()

  const verify = (): boolean => {
    const { length } = phoneNumber
    // The order matters, as only the first fault is told. An empty address fails the first two
    // checks and gets the request to enter one. With a number required, 0 characters hit the
    // fourth check and 4 characters the fifth.
    const checks = [
      [emailFault, 'FEEDBACK_INPUT_EMAIL', !email],
      [emailFault, 'EMAIL_ILEGAL', !ValidateUtil._validateEmail(email)],
      [wordsFault, 'describ_feebback', !feedbackContent.trim()],
      [phoneFault, 'FEEDBACK_INPUT_PHONE', needPhone && !length],
      [phoneFault, 'FEEDBACK_PHONE_NOT_ALLOW', needPhone && (length < minPhoneLength || length > maxPhoneLength)],
    ] as const
    // If no check fails, the empty array leaves fault undefined, which is how the form passes.
    // Fault and text come from the same entry, so text is there whenever fault is.
    const [fault, text] = checks.find(([, , isWrong]) => isWrong) ?? []
    if (fault) fault.tell(I18n.t(text!))
    return !fault
  }
  const [isSending, commit] = useOnce(() => {
    if (!verify()) return undefined
    const region = (at && userRegion) || localeStore.locale.region
    const words = feedbackContent.trim()
    // The account's address, or its phone number if it has no address, and empty when nobody is
    // signed in.
    const account = at ? ownEmail || ownNumber : ''
    // Not awaited: the request neither waits for the log nor fails with it.
    sendLog(getLogTitle({ region, account }), words)
    const facts = { contact: email, phoneNumber, account, country: localeStore.locale.id, region }
    // If upLoadTicket throws, neither the message of success nor the closing of the page is
    // reached.
    const work = async () => {
      await upLoadTicket({ types: selectTypes, words, images, facts })
      toast('feedback_success')
      closePage(navigation)
    }
    return sendToSupport(work, { failure: 'feedback_fail' })
  })

  // An address that was filled in from the account is no change, but one that differs from it is.
  return (
    <Page
      navigation={navigation}
      title={selectTypes.at(-1)?.name ?? I18n.t('SUPPORT_FEEDBACK')}
      isChanged={Boolean(feedbackContent || images.length || phoneNumber || (email && email !== ownEmail))}
      bottom={<MainButton name={I18n.t('commit')} busy={isSending} onPress={commit} />}
    >
      <Group>
        <WordsBox
          value={feedbackContent}
          onChange={setFeedbackContent}
          placeholder="describ_feebback"
          fault={wordsFault}
        />
        <AttachmentRow
          replaces
          title="FEEDBACK_UPLOAD_IMAGE_TITLE"
          images={images}
          onChange={setImages}
          options={{ kind: 'photo' }}
        />
      </Group>
      <Group>
        {!(at && ownEmail) && (
          <QXTextInput
            placeholder={I18n.t('FEEDBACK_INPUT_EMAIL')}
            keyboardType="email-address"
            autoCapitalize="none"
            autoCorrect={false}
            value={email}
            onChangeText={(text) => setEmail(text.trim())}
            fault={emailFault}
          />
        )}
        {needPhone && (
          <QXTextInput
            placeholder={I18n.t('FEEDBACK_INPUT_PHONE')}
            keyboardType="phone-pad"
            value={phoneNumber}
            onChangeText={(text) => setPhoneNumber(tidyNumber(text).trim())}
            fault={phoneFault}
          />
        )}
      </Group>
    </Page>
  )
})
