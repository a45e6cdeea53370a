/*
 * Fetches translation tables as JSON from the configured service and checks their shape with
 * valibot, so that a failed request or a malformed answer rejects instead of reaching the caller.
 */
import * as v from 'valibot'
import { translationService } from '../config/languages'

const Table = v.record(v.string(), v.string())
/**
 * One value that isn't a string fails the whole answer; fields beside `content` are dropped.
 */
const Content = v.array(v.object({ content: Table }))

async function download(name: string): Promise<unknown> {
  // The `!` holds because both callers test `translationService` first.
  const { address, distributionHash } = translationService!
  const response = await fetch(`${address}/${distributionHash}/${name}.json`)
  if (!response.ok) throw new Error(`The translation service answered ${response.status}`)
  return response.json()
}

/** Downloads translations that are newer than the app. Builds without the service get none. */
export const crowdinOtaClient = {
  getLanguageTranslations: async (code: string) => (translationService ? v.parse(Content, await download(code)) : []),
  getTranslations: async () =>
    translationService ? v.parse(v.record(v.string(), Content), await download('translations')) : {},
}
