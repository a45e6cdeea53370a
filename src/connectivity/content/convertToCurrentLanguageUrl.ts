import { LanguageManager } from '../../core/texts/LanguageManager'

const isSame = (a: string, b: string) => a.toLowerCase() === b.toLowerCase()

/** Changes the language folder in a page's address to the app's language ("/en/" → "/de/"), if the page exists in it. */
export function convertToCurrentLanguageUrl(url: string, defaultLang: string, availableLangs: readonly string[] = []) {
  const tag = LanguageManager.getLanguageTag()
  const wanted = [tag, LanguageManager.getCMSLanguage(), tag.split('-')[0]!] // the nearest first
  const language = wanted.flatMap((one) => availableLangs.find((other) => isSame(one, other)) ?? [])[0]
  if (!language || !defaultLang) return url
  return url.replace(/[^/?#]+(?=[/?#]|$)/g, (part) => (isSame(part, defaultLang) ? language : part))
}
