/** The voice assistants and platforms as the content service's files name them; some have a second spelling or a number. */
export enum PlatformType {
  miot = 'miot',
  aligenie = 'aligenie',
  TmallGenie = 'Tmall Genie',
  TmallGenieId = 3,
  dueros = 'dueros',
  hilink = 'hilink',
  alexa = 'alexa',
  google = 'google',
  ifttt = 'ifttt',
  IFTTT = 'IFTTT',
  IFTTTId = 7,
  smartthings = 'smartthings',
  alice = 'alice',
}

type Table = Readonly<Record<string, string>>
/** The names that each platform has elsewhere, and which platforms understand Chinese. */
export const ThirdPlatformMaps = {
  /** Platform → its entry in the content service's help. */
  platformCMSMap: {
    miot: 'Mi Home',
    dueros: 'DuerOS',
    aligenie: 'Tmall Genie',
    hilink: 'Hua Wei',
    alice: 'Alice',
    smartthings: 'SmartThings',
    ifttt: 'IFTTT',
  } as Table,
  /** Platform → the name under which the cloud says whether the account is linked. */
  platformBindMap: {
    miot: 'miot',
    dueros: 'dueros',
    aligenie: 'aligenie',
    hilink: 'hiLink',
    alice: 'alice',
    smartthings: 'smartThings',
    ifttt: 'ifttt',
    google: 'gaction',
    alexa: 'alexa',
  } as Table,
  /** Platform → its name in the statistics. */
  platformEventTrackMap: {
    miot: 'Miot',
    dueros: 'Dueros',
    aligenie: 'Aligenie',
    hilink: 'HiLink',
    alice: 'Alice',
    smartthings: 'SmartThings',
    ifttt: 'IFTTT',
    google: 'GoogleHome',
    alexa: 'Alexa',
  } as Table,
  /** Voice assistants that understand Chinese, unless the account has another language. */
  supportZhLanguage: ['miot', 'aligenie', 'dueros', 'hilink'] as readonly string[],
}
