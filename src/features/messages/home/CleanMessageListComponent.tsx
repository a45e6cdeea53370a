import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { DangerButton } from '../../../ui/page/Buttons'
import { toast } from '../../../ui/toasts/ToastUtil'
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
    toast('SUCCED')
  },
  { errorMsg: 'clean' },
)

/** Deletes all of the user's messages, once they are sure. */
async function ask(): Promise<void> {
  const isSure = await DialogUtil.askWarnDialog({
    title: I18n.t('MESSAGE_CLEAR_ASK'),
    desc: I18n.t('MESSAGE_CLEAR_NOTE'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('DELETE'),
    isDanger: true,
  })
  if (isSure) await clean()
}

export const CleanMessageListComponent = () => (
  <DangerButton name={I18n.t('MESSAGE_CENTER_CLEAR_ALL_MESSAGE')} onPress={() => void ask()} />
)
