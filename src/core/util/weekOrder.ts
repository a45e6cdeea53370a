import { I18n } from '../texts/I18n'

const [sunday, monday, saturday] = [0, 1, 6]
/** First day of the week in languages where that isn't Monday. JavaScript engines on phones can't tell. */
const firstDays: Record<string, number> = {
  ar: saturday,
  ...Object.fromEntries(
    ['en', 'zh-Hant', 'af', 'he', 'id', 'ja', 'ko', 'pt', 'pt-BR', 'th'].map((language) => [language, sunday]),
  ),
}

/** The weekdays in the order that the current language uses; 0 is Sunday. */
export function getWeekOrder(): readonly number[] {
  const first = firstDays[I18n.getCurrentLang()] ?? monday
  return Array.from({ length: 7 }, (_, place) => (first + place) % 7)
}
