/*
 * Collects a new support request and sends it. Each choice is made elsewhere, in a sheet or on
 * another screen, and comes back into this component's state, which the rows show. Sending checks
 * the fields from top to bottom and marks the first that fails, then gathers the facts and hands
 * everything to `submitFeedback`. Signed-out users get fewer topics and no rows for device, time
 * or log.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { I18n } from '../../../core/texts/I18n'
import { writeMoment } from '../../../core/util/words'
import { now } from '../../../core/util/now'
import { tidyNumber } from '../../../core/util/phoneNumber'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'
import { toast } from '../../../ui/toasts/ToastUtil'
import { AttachmentRow } from './AttachmentRow'
import type { FeedbackAttachment } from './attachments'
import { type FeedbackOption, FeedbackOptionUtil } from './FeedbackOptionUtil'
import type { FeedbackDevice } from './screens'
import { LogRow } from './LogRow'
import { findFault, getOwnContact, submitFeedback, writesByPhone } from './sendRequest'
import { sendToSupport, showSent } from './send'
import { WordsBox } from './WordsBox'

/** Topics for users who aren't signed in; all others are about devices. */
const signedOutTopics = ['account_accessibility', 'feature_request/suggestion']
/**
 * Built anew on each call, so names follow the current language and the session is checked afresh.
 * The option objects differ each time too, which is why topics are compared by `key` and not by
 * identity.
 */
const getOptionList = (): FeedbackOption[] =>
  FeedbackOptionUtil.getOptionList().optionList.filter(
    ({ key, hiddenInFeedBack }) => !hiddenInFeedBack && (currentUserStore.at || signedOutTopics.includes(key)),
  )

/**
 * Resolves to the whole option, or to undefined if the sheet's answer matches none of them.
 * Callers then leave the earlier choice as it was.
 */
async function chooseOption(title: string, options: readonly FeedbackOption[], picked?: FeedbackOption) {
  const choices = options.map(({ key, name }) => ({ id: key, name }))
  const chosen = await chooseInSheet({ title, choices, picked: picked?.key ?? '' })
  return options.find(({ key }) => key === chosen)
}

/**
 * Puts the device into one line of text for the desk, such as "Lamp (100012, type 1, firmware
 * 3.5.0)".
 */
const describeDevice = ({ name, serverThing: { deviceid, uiid, fwVersion } }: FeedbackDevice): string =>
  `${name} (${deviceid}, type ${uiid}, firmware ${fwVersion})`

/** The form of a request to the support desk. */
export default observer(function NewFeedBackScreen({ navigation, route }: ScreenProps<'NewFeedBackScreen'>) {
  // The screen can be opened without parameters, hence the fallback to an empty object.
  const { requestId, isPair = false } = route.params ?? {}
  const isLogin = Boolean(currentUserStore.at)
  const [type, setType] = useState<FeedbackOption>()
  const [category, setCategory] = useState<FeedbackOption>()
  // Passed as a function, so React calls it only for the first render and later edits aren't
  // overwritten.
  const [contactInfo, setContactInfo] = useState(getOwnContact)
  // A device given by the caller is only the starting value; `isChanged` compares against it, so a
  // prefilled device alone doesn't count as a change.
  const [device, setDevice] = useState(route.params?.device)
  const [breakDownTime, setBreakDownTime] = useState<number>()
  const [feedbackContent, setFeedbackContent] = useState('')
  const [images, setImages] = useState<readonly FeedbackAttachment[]>([])
  const [isUploadLog, setUploadLog] = useState(false)
  // One mark serves both topic and category, since they are checked together; choosing either
  // clears it.
  const typeFault = useFault()
  const contactFault = useFault()
  const wordsFault = useFault()
  const subOptions = type?.subOptions ?? []
  const required = I18n.t('FEEDBACK_REQUIRED')

  const chooseType = async () => {
    const chosen = await chooseOption(I18n.t('WHAT_CAN_I_HELP'), getOptionList(), type)
    if (!chosen) return
    typeFault.clear()
    setType(chosen)
    // Categories belong to one topic, so another topic drops the old category. Choosing the same
    // topic again keeps it.
    if (chosen.key !== type?.key) setCategory(undefined)
  }
  const chooseCategory = async () => {
    const chosen = await chooseOption(I18n.t('WHAT_ISSUE_ABOUT'), subOptions, category)
    if (!chosen) return
    typeFault.clear()
    setCategory(chosen)
  }
  // The list screen calls `setDevice` itself and then goes back, so the choice is already in the
  // state when this form reappears.
  const chooseDevice = () =>
    navigation.navigate(isPair ? 'FeedbackPairDeviceListScreen' : 'FeedbackDeviceListScreen', {
      submitSelectedDevice: setDevice,
    })
  // The picker opens at the time chosen before, or at the present moment if there is none yet.
  const chooseTime = () =>
    navigation.navigate(isPair ? 'DurationTimerPairStartTimerScreen' : 'DurationTimerStartTimerScreen', {
      title: I18n.t('TIME'),
      isBreakDownTime: true,
      date: new Date(breakDownTime ?? now()),
      submitSelectedBreakDownTime: setBreakDownTime,
    })

  const [isSending, submit] = useOnce(() => {
    const missing = I18n.t('PLEASE_FILL_OUT_REQUIRED_FIELDS')
    // A category is required only where the topic has some: `account_accessibility` needs one,
    // `feature_request/suggestion` can be sent without.
    if (!type || (subOptions.length && !category)) return typeFault.tell(missing)
    if (!contactInfo) return contactFault.tell(missing)
    if (!feedbackContent.trim()) return wordsFault.tell(missing)
    // Runs after the checks for empty fields, so an empty contact is reported as missing and not
    // as invalid.
    const fault = findFault(contactInfo, images)
    if (fault === 'contact') return contactFault.tell(I18n.t('INVALID_CONTACT_INFO'))
    // Any fault other than the contact concerns the attachments, which have no field to mark, so a
    // toast tells it.
    if (fault) return toast('ATTACHMENT_CANNOT_EXCEED')
    // Device and time stay undefined if the user chose none. The region comes from the account, or
    // from the app's locale when nobody is signed in.
    const facts = {
      contact: contactInfo,
      device: device && describeDevice(device),
      breakDownTime,
      region: currentUserStore.at ? currentUserStore.userRegion : localeStore.locale.region,
      requestId,
    }
    // `category` is undefined for a topic without narrower ones, so the second place in `types`
    // may be empty.
    const wanted = { types: [type, category], words: feedbackContent, images, facts }
    return sendToSupport(async () => {
      // Awaited, so the success page appears only once the request has gone through; a failure
      // skips `showSent`.
      await submitFeedback(wanted, isUploadLog)
      showSent(navigation)
    })
  })

  return (
    <Page
      navigation={navigation}
      title={I18n.t('SUPPORT_FEEDBACK')}
      isChanged={Boolean(
        type ||
        device !== route.params?.device ||
        breakDownTime ||
        feedbackContent ||
        images.length ||
        contactInfo !== getOwnContact(),
      )}
      bottom={<MainButton name={I18n.t('APPLY_FOR_CANCELLATION')} busy={isSending} onPress={submit} />}
    >
      <Group>
        <Row
          arrow
          name={I18n.t('ISSUE_TYPE')}
          value={type?.name ?? required}
          danger={typeFault.isMarked && !type}
          onPress={() => void chooseType()}
        />
        {subOptions.length > 0 && (
          <Row
            arrow
            name={I18n.t('ISSUE_CATEGORY')}
            value={category?.name ?? required}
            danger={typeFault.isMarked}
            onPress={() => void chooseCategory()}
          />
        )}
        <QXTextInput
          leftText={I18n.t('CONTACT_TYPE')}
          placeholder={isLogin ? required : I18n.t('PLEASE_INPUT_EMAIL')}
          keyboardType={writesByPhone() ? 'phone-pad' : 'email-address'}
          autoCapitalize="none"
          autoCorrect={false}
          value={contactInfo}
          onChangeText={(text) => setContactInfo(tidyNumber(text).trim())}
          fault={contactFault}
          isAtEnd
        />
        {isLogin && <Row name={I18n.t('RELATED_DEVICE')} value={device?.name} onPress={chooseDevice} />}
        {isLogin && (
          <Row
            name={I18n.t('TIME_OF_FAILURE')}
            value={breakDownTime && writeMoment(breakDownTime)}
            onPress={chooseTime}
          />
        )}
      </Group>
      <Group>
        <WordsBox value={feedbackContent} onChange={setFeedbackContent} fault={wordsFault} />
        <AttachmentRow
          title="UPLOAD_IMAGE_VIDEO"
          images={images}
          onChange={setImages}
          options={{ kind: 'mixed', isExplained: true }}
        />
        {isLogin && <LogRow isOn={isUploadLog} onChange={setUploadLog} />}
      </Group>
    </Page>
  )
})
