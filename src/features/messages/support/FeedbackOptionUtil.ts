import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { TypeOption } from '../../../ui/screens/screens'

/** What a request to the support desk is about. */
export interface FeedbackOption {
  key: string
  name: string
  subOptions?: FeedbackOption[]
  needPhoneNumber?: true
  /** Not in any list, only found by its key. */
  hiddenInFeedBack?: true
}

/** A topic with the keys of its texts. `below`: narrower topics, each with its text's key. */
interface TopicPlan extends Pick<FeedbackOption, 'needPhoneNumber' | 'hiddenInFeedBack'> {
  key: string
  name: TextKey
  below?: Record<string, TextKey>
}
/** The topics, with the keys that the support desk knows. */
const topicPlans: readonly TopicPlan[] = [
  {
    key: 'account_accessibility',
    name: 'FEEDBACK_SUBOPTION_25',
    below: {
      unable_to_sign_up: 'FEEDBACK_SUBOPTION_1',
      unable_to_log_in: 'FEEDBACK_SUBOPTION_2',
      can_not_receive_verification_code: 'FEEDBACK_SUBOPTION_3',
      forgot_password: 'FEEDBACK_SUBOPTION_4',
      login_account_others: 'FEEDBACK_SUBOPTION_18',
    },
  },
  {
    key: 'help_with_google_home/alexa/ifttt/other_voice_assitant',
    name: 'FEEDBACK_SUBOPTION_19',
    below: {
      google_home: 'FEEDBACK_SUBOPTION_5',
      amazon_alexa: 'FEEDBACK_SUBOPTION_6',
      tmall_genie: 'FEEDBACK_SUBOPTION_7',
      mi_home: 'FEEDBACK_SUBOPTION_20',
      ifttt: 'ORVANE_SUPPORT_MORE_IFTTT_TITLE',
      philips: 'PHILIPS',
      midea_smart_home: 'MIDEA_SMART_HOME',
      other_third_party_service: 'FEEDBACK_SUBOPTION_16',
    },
  },
  {
    key: 'help_with_orvane_app',
    name: 'FEEDBACK_SUBOPTION_21',
    below: {
      unable_to_pair: 'FEEDBACK_SUBOPTION_9',
      devices_offline: 'FEEDBACK_SUBOPTION_10',
      'schedule/timer/loop_timer': 'FEEDBACK_SUBOPTION_11',
      device_sharing: 'FEEDBACK_SUBOPTION_12',
      firmware_upgrade: 'FEEDBACK_SUBOPTION_13',
      scene_setting: 'FEEDBACK_SUBOPTION_14',
      app_notification: 'FEEDBACK_SUBOPTION_15',
      translation_feedback: 'FEEDBACK_SUBOPTION_17',
      'auto_on/off': 'FEEDBACK_SUBOPTION_22',
      lan_mode: 'FEEDBACK_SUBOPTION_23',
      app_relative_others: 'FEEDBACK_SUBOPTION_24',
    },
  },
  { key: 'feature_request/suggestion', name: 'FEEDBACK_OPTION_SUG' },
  { key: 'business_communication', name: 'FEEDBACK_OPTION_BUS', needPhoneNumber: true },
  { key: 'other', name: 'FEEDBACK_SUBOPTION_OTHERS' },
  { key: 'comment_like', name: 'feedback', hiddenInFeedBack: true },
  {
    key: 'v4.0_beta_test',
    name: 'FEEDBACK_BETA',
    hiddenInFeedBack: true,
    below: {
      'register/login/reset_password': 'FEEDBACK_ACCOUNT_TYPE',
      add_device: 'FEEDBACK_ADD_DEVICE_TYPE',
      manage_home: 'FEEDBACK_HOME_TYPE',
      manage_room: 'FEEDBACK_ROOM_TYPE',
      scene: 'FEEDBACK_SCENE_TYPE',
      control_device: 'FEEDBACK_DEVICE_TYPE',
      'schedule/countdown/loop_timer': 'FEEDBACK_TIMER_TYPE',
      message: 'FEEDBACK_NOTIFY_TYPE',
      profile: 'FEEDBACK_USER_TYPE',
      app_crash: 'FEEDBACK_CRASH_TYPE',
      other_: 'FEEDBACK_OTHER_TYPE',
    },
  },
]

const getSubOptions = ({ subOptions = [] }: FeedbackOption): FeedbackOption[] => subOptions

export const FeedbackOptionUtil = {
  /** All topics in the app's current language. */
  getOptionList: (): { optionList: FeedbackOption[] } => ({
    optionList: topicPlans.map(({ name, below = {}, ...option }) => ({
      ...option,
      name: I18n.t(name),
      subOptions: Object.entries(below).map(([key, text]) => ({ key, name: I18n.t(text) })),
    })),
  }),

  /** The topics to choose from, or those below `option`. A press opens the topics below it, or the form if there are none. */
  createFeedBackOptions(option?: FeedbackOption, path: readonly FeedbackOption[] = []): TypeOption[] {
    const shown = option
      ? getSubOptions(option)
      : FeedbackOptionUtil.getOptionList().optionList.filter(({ hiddenInFeedBack }) => !hiddenInFeedBack)
    return shown.map((chosen) => ({
      title: chosen.name,
      onPress({ navigation }) {
        const selectTypes = [...path, chosen] // a copy, so that going back and choosing again starts from the same path
        if (!getSubOptions(chosen).length) return navigation.push('FeedBackScreen', { selectTypes })
        const options = FeedbackOptionUtil.createFeedBackOptions(chosen, selectTypes)
        navigation.push('TypeSelectScreen', { title: chosen.name, options })
      },
    }))
  },

  /** Finds a topic, also one that no list shows. */
  getItemWithKey: (key: string): FeedbackOption | null =>
    FeedbackOptionUtil.getOptionList()
      .optionList.flatMap((option) => [option, ...getSubOptions(option)])
      .find((option) => option.key === key) ?? null,
}
