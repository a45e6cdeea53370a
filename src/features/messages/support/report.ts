import dayjs from 'dayjs'
import { phone } from '../../../native/phone'

/** What the support desk should know beside the user's own words. */
export interface ReportFacts {
  /** The kind of the request and its category, as the user has chosen them. */
  types: readonly (string | undefined)[]
  contact: string
  phoneNumber?: string
  account?: string
  country?: string
  device?: string | undefined
  /** When the fault occurred, in ms since 1970. */
  breakDownTime?: number | undefined
  region: string
  /** The request that this one follows. */
  requestId?: string | number | undefined
}

const divider = '\n\n----\n'

/** The user's text, and below it one fact per line, in English for the support desk. */
export function writeReport(words: string, facts: ReportFacts): string {
  const [type, category] = facts.types
  const lines = {
    Type: type,
    Category: category,
    Contact: facts.contact,
    Phone: facts.phoneNumber,
    Account: facts.account,
    Device: facts.device,
    'Time of failure': facts.breakDownTime && dayjs(facts.breakDownTime).format(),
    App: phone.appVersion,
    System: `${phone.os} ${phone.systemVersion}`,
    Country: facts.country,
    Region: facts.region,
    'Follows request': facts.requestId,
  }
  const given = Object.entries(lines).filter(([, value]) => value !== undefined && value !== '')
  return words + divider + given.map(([name, value]) => `${name}: ${value}`).join('\n')
}

/** Splits a report into the user's text and the facts. */
export function readReport(text: string): { words: string; facts: string } {
  const place = text.lastIndexOf(divider)
  return place < 0
    ? { words: text, facts: '' }
    : { words: text.slice(0, place), facts: text.slice(place + divider.length) }
}
