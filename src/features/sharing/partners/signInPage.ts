import type { ScreenNavigation } from '../../../core/module'
import { isRecord } from '../../../core/util/outside'

/** What a partner's page reports once the user has signed in there, or has refused. */
export interface SignInAnswer {
  code?: string
  state?: string
  error?: unknown
}

/** Reads a message of the page. Pages also send messages that aren't meant for the app. */
function readAnswer(text: string): SignInAnswer | undefined {
  try {
    const answer: unknown = JSON.parse(text)
    return isRecord(answer) && ('code' in answer || 'error' in answer) ? answer : undefined
  } catch {
    return undefined
  }
}
const getState = (address: string): string | null =>
  URL.canParse(address) ? new URL(address).searchParams.get('state') : null

/**
 * Opens a partner's sign-in page. Its first answer closes the page, and is the only one that counts. The answer has to name
 * the `state` that the page was opened with: another one may belong to a stranger's account.
 */
export function openSignInPage(
  navigation: ScreenNavigation,
  { uri, title }: { uri: string; title: string },
  onAnswer: (answer: SignInAnswer) => unknown,
): void {
  const state = getState(uri)
  let isAnswered = false
  navigation.navigate('PairWebView', {
    webUrl: { uri },
    title,
    alwaysOpenInApp: true, // signing in leads over many pages
    onMessage(text: string, _: string, close: () => void) {
      const answer = readAnswer(text)
      if (isAnswered || !answer) return
      isAnswered = true
      close()
      onAnswer(state && answer.state !== state ? { error: 'state' } : answer)
    },
  })
}
