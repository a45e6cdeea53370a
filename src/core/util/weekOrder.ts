import { I18n } from '../texts/I18n'

const [sunday, monday, saturday] = [0, 1, 6]
/** In these languages the week doesn't begin on Monday. Phones' engines don't know it. */
const firstDays: Record<string, number> = {
  ar: saturday,
  ...Object.fromEntries(
    ['en', 'zh-Hant', 'af', 'he', 'id', 'ja', 'ko', 'pt', 'pt-BR', 'th'].map((language) => [language, sunday]),
  ),
}

/** The days of a week as people count them there; 0 is Sunday. For every row and list of weekdays. */
export function getWeekOrder(): readonly number[] {
  const first = firstDays[I18n.getCurrentLang()] ?? monday
  return Array.from({ length: 7 }, (_, place) => (first + place) % 7)
}
