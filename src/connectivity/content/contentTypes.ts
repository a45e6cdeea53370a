import { isRecord } from '../../core/util/outside'

/** One kind of remote content. */
export interface ContentType {
  /** Path and query under the content service, with a place for each key. */
  url: string
  /** Parameters that a caller must give. */
  keys: readonly string[]
  /** The members of the content, each in its empty form: a record or a list of records. What has another form is left out. */
  members: Record<string, [] | Record<string, never>>
}

const createType = (url: string, members: ContentType['members'], keys: string[] = []): ContentType => ({
  url,
  keys,
  members,
})

/** All kinds of remote content, by name. */
export const contentTypes = {
  NOTE: createType('notes?type=note', {
    'top-hot': {},
    'top-encyclopedia': {},
    hot: [],
    encyclopedia: [],
    homepageBanner: [],
    emailSubscription: {},
  }),
  BRAND: createType('brands?names=${brandList}', { brandInfo: {} }, ['brandList']),
  FAQ: createType('faq', { qa: [] }),
  GUIDE: createType('guide', { guide: {} }),
  OTA: createType('ota?fwVersion=${fwVersion}&modelName=${modelName}', { fwUpdate: {} }, ['fwVersion', 'modelName']),
  THANKS: createType('thanks', { thanks: {} }),
  THIRD_PLATFORM: createType('third-platform', { thirdPlatform: {} }),
}

export type ContentName = keyof typeof contentTypes
/** The names of all kinds of content. No page uses it. */
export const CMS_TYPE = Object.fromEntries(Object.keys(contentTypes).map((name) => [name, name])) as {
  [N in ContentName]: N
}

/** The valid part of an answer, or undefined if nothing in it has the expected form. */
export function readContent({ members }: ContentType, data: Record<string, unknown> = {}): object | undefined {
  const usable = Object.entries(members).flatMap(([name, empty]) => {
    const value = data[name]
    if (Array.isArray(empty)) return Array.isArray(value) ? [[name, value.filter(isRecord)]] : []
    return isRecord(value) ? [[name, value]] : []
  })
  return usable.length ? { ...members, ...Object.fromEntries(usable) } : undefined
}
