import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { DangerButton } from '../../../ui/page/Buttons'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { errorCatchFn } from '../centre/guard'
import { MessageApi } from '../centre/MessageApi'
import { messageListStore } from '../centre/MessageListStore'

const clean = errorCatchFn(
  async () => {
    const { apikey } = currentUserStore
    const reply = await MessageApi.cleanMessageList()
    if (reply.error !== 0) throw reply
    if (currentUserStore.apikey !== apikey) return // somebody else by now
    await messageListStore.clearMessageList()
    ToastUtil.showToast(I18n.t('SUCCED'))
  },
  { errorMsg: 'clean' },
)

/** Deletes all of the user's messages. */
export const CleanMessageListComponent = () => (
  <DangerButton name={I18n.t('MESSAGE_CENTER_CLEAR_ALL_MESSAGE')} onPress={() => void clean()} />
)
