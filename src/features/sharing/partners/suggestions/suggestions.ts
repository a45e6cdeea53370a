import { observableRef, runInAction } from 'mobx'
import { nameFailure } from '../../../../connectivity/http/failure'
import { type Linkable, partnerLinks } from '../../../../connectivity/partners/partnerLinks'
import { PLATFORM_TYPE } from '../../../../connectivity/partners/ThirdPartyHttp'
import { ThirdPartCorpusHttp } from '../../../../connectivity/partners/voiceAssistants'
import { partnerApps } from '../../../../core/config/partners'
import { LogUtil } from '../../../../core/log/LogUtil'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../../core/storage/StorageKeys'
import { now } from '../../../../core/util/now'
import { findInstalled } from '../apps'
import { partners } from '../partners'

/** A partner whose app the phone may have. */
export interface Suggestion {
  partner: keyof typeof partnerApps & Linkable
  /** The partner's name in the cloud's list of a region. */
  type: string
  installed: boolean
  /** The cloud supports it in the user's region, and in which place. */
  netShow: boolean
  sort: number
  /** Dismissed; the times are in milliseconds, and the count is that of the month that began with the first. */
  hidden: boolean
  firstHiddenTime?: number
  lastHiddenTime?: number
  hiddenCountInMonth: number
}

const types = {
  [PLATFORM_TYPE.ALEXA]: 'Amazon Alexa',
  [PLATFORM_TYPE.GOOGLE]: 'Google Home',
  [PLATFORM_TYPE.HUE]: 'Philips Hue',
  [PLATFORM_TYPE.MIDEA]: 'midea',
  [PLATFORM_TYPE.YEE_LIGHT]: 'yeelight',
} satisfies Record<Suggestion['partner'], string>
const defaults = Object.entries(types).map(([partner, type], sort): Suggestion => {
  const state = { installed: false, netShow: false, hidden: false, hiddenCountInMonth: 0 }
  return { partner: partner as Suggestion['partner'], type, sort, ...state }
})

const hiddenTime = 7 * 86_400_000
const addMonth = (time: number): number => {
  const date = new Date(time)
  const day = date.getDate()
  date.setMonth(date.getMonth() + 1)
  if (date.getDate() !== day) date.setDate(0) // the last of a shorter month
  return date.getTime()
}

/** Shows a dismissed suggestion again after a week or, if it was dismissed twice within a month, when the month is over. */
export function reconsider(suggestion: Suggestion, time: number): Suggestion {
  const { hidden, firstHiddenTime, lastHiddenTime, hiddenCountInMonth } = suggestion
  if (!hidden || !firstHiddenTime || !lastHiddenTime) return suggestion
  const isMonthOver = time >= addMonth(firstHiddenTime)
  const isRested = time - lastHiddenTime >= hiddenTime
  const next = { ...suggestion, hidden: !isRested || (hiddenCountInMonth >= 2 && !isMonthOver) }
  return isMonthOver ? { ...next, firstHiddenTime: lastHiddenTime, hiddenCountInMonth: 1 } : next
}

/** Hides a suggestion that the user has closed. */
export function dismiss(suggestion: Suggestion, time: number): Suggestion {
  const { firstHiddenTime, hiddenCountInMonth } = suggestion
  return {
    ...suggestion,
    hidden: true,
    firstHiddenTime: firstHiddenTime ?? time,
    lastHiddenTime: time,
    hiddenCountInMonth: hiddenCountInMonth + 1,
  }
}

/** Reads the links. Fails only if there are no earlier ones to use instead. */
const readLinks = () =>
  partnerLinks.readLinkStates().catch((error: unknown) => {
    if (partnerLinks.isUnknown) throw error
  })

/** The partners of the region; undefined without an answer. Reads the links, too, as linked partners aren't suggested. */
async function readSupported(region: string): Promise<Record<string, { sort?: number }> | undefined> {
  try {
    const [supported] = await Promise.all([ThirdPartCorpusHttp.getSupportThirdPart(region), readLinks()])
    return supported
  } catch (error) {
    LogUtil.info('suggestions ', nameFailure(error))
    return undefined
  }
}

/** Suggests to link the user's account with partners whose apps are on the phone. */
class Suggestions {
  @observableRef private accessor list: readonly Suggestion[] = []

  /** The suggestions that make sense for this user on this phone. */
  get shown(): readonly Suggestion[] {
    const isHere = (partner: Linkable) => !partners[partner].onlySupportCn || currentUserStore.userRegion === 'cn'
    return this.list.filter(
      ({ partner, installed, netShow, hidden }) =>
        installed && netShow && !hidden && isHere(partner) && !partnerLinks.get(partner).isLinked,
    )
  }
  private get key(): string {
    return StorageKeys.SHOW_THIRD_PART_LIST + currentUserStore.apikey
  }

  /** Loads the suggestions. False when the cloud has to be asked again. */
  async load(): Promise<boolean> {
    const { apikey, userRegion } = currentUserStore
    const stored = await DataStorageUtils.get<Suggestion[]>(this.key)
    const before = stored?.length === defaults.length ? stored : defaults
    const installed = await findInstalled(before.map(({ partner }) => partnerApps[partner])).catch((error: unknown) => {
      LogUtil.warn('suggestions ', 'apps ', nameFailure(error))
      return before.map((one) => one.installed)
    })
    const supported = installed.some(Boolean) ? await readSupported(userRegion) : {}
    if (apikey !== currentUserStore.userId) return false
    const time = now()
    const list = before.map((one, index) => {
      const entry = supported?.[one.type]
      const place = { netShow: Boolean(entry), sort: entry?.sort ?? one.sort }
      return { ...reconsider(one, time), installed: installed[index]!, ...place }
    })
    runInAction(() => (this.list = list.sort((a, b) => a.sort - b.sort)))
    void DataStorageUtils.save(this.key, list).catch(() => undefined)
    return Boolean(supported)
  }
  dismiss(partner: Linkable): void {
    const { list } = this
    const next = (all: readonly Suggestion[]) => all.map((one) => (one.partner === partner ? dismiss(one, now()) : one))
    runInAction(() => (this.list = next(list)))
    void DataStorageUtils.change<Suggestion[]>(this.key, (stored) => next(stored ?? list)).catch(() => undefined)
  }
  forget(): void {
    runInAction(() => (this.list = []))
  }
}
export const suggestions = new Suggestions()
