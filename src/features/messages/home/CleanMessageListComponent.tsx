/*
 * A button that asks first, then has the cloud delete the messages, and only then clears the store
 * on the phone.
 */
import { I18n } from '../../../core/texts/I18n'
import { ask } from '../../../things/model/askCloud'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../ui/page/Buttons'
import { MessageApi } from '../centre/MessageApi'
import { messageListStore } from '../centre/MessageListStore'

/** Deletes all of the user's messages after a question. */
async function askAndDeleteMessages(): Promise<void> {
  const isSure = await askToDelete({ title: I18n.t('MESSAGE_CLEAR_ASK'), desc: I18n.t('MESSAGE_CLEAR_NOTE') })
  if (!isSure) return
  const reload = () => messageListStore.refresh()
  // Without a reply the local lists stay as they are, so the phone doesn't show as deleted what
  // the cloud may still hold.
  const reply = await ask(() => MessageApi.cleanMessageList(), { success: 'SUCCED', reload })
  if (reply) await messageListStore.clearMessageList()
}

export const CleanMessageListComponent = () => (
  <DangerButton name={I18n.t('MESSAGE_CENTER_CLEAR_ALL_MESSAGE')} onPress={() => void askAndDeleteMessages()} />
)
