import { readWhole } from '../../connectivity/http/failure'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { TextKey } from '../../core/texts/I18n'
import { toast } from '../../ui/toasts/ToastUtil'
import { ask } from '../model/askCloud'

interface Words {
  /** Finds the text for a refusal. A function that shows something itself returns true. */
  failure(reply: Result): TextKey | true | undefined
  /** Shown if the user has stopped waiting: then the card isn't sent. */
  unsent: TextKey
}

/** Makes a card with which people are invited in a chat app. Returns its id, or undefined after a failure, which the user is told. */
export async function makeCard(
  request: () => Promise<Result<{ shareID: string }>>,
  { failure, unsent }: Words,
): Promise<string | undefined> {
  const { userId } = currentUserStore
  let id = ''
  const make = async (): Promise<Result> => {
    id = readWhole(await request(), ({ shareID }) => shareID).shareID
    return { error: 0 }
  }
  if (await ask(make, { failure, reload: false })) return id
  if (id && currentUserStore.userId === userId) toast(unsent)
  return undefined
}
