import type { V2Path } from '../../src/connectivity/http/paths'
import type { Room } from '../../src/things/model/HomeStore'
import type { Params } from '../../src/things/templates/template'

export type { Params, Room }
/** A part of the world with a cloud of its own. */
export type Region = 'cn' | 'us' | 'eu' | 'as' | 'ir'

/** A user of the simulated cloud. */
export interface Account {
  apikey: string
  region: Region
  countryCode: string
  phoneNumber?: string
  email?: string
  password?: string
  nickname?: string
  /** The home that the cloud opens for this user. */
  currentFamilyId?: string
  profile: Params
  settings: Params
}

/** A home in the simulated cloud. */
export interface SimHome {
  id: string
  name: string
  index: number
  /** `apikey` of its owner. */
  owner: string
  rooms: Room[]
  members: { apikey: string; comment?: string; expiredAt?: number; [field: string]: unknown }[]
}

/** A device or a group: its record in the cloud's list (`itemData`), and how the simulator treats it. */
export interface SimThing {
  itemType: number
  index: number
  itemData: Params
  /**
   * What is wrong with the device's answers, set on the panel. "short": a history is cut off; "noTime": its clock isn't set yet;
   * "other": a lamp reports another type than it has.
   */
  fault?: 'refuse' | 'silent' | 'garbage' | 'short' | 'noTime' | 'other'
  /** The device answers commands so many ms late. */
  delay?: number
  /** Commands wait until this completes. Tests use it to do something before the device answers. */
  held?: Promise<void> | undefined
  /** The transports on which the device can't be reached: "wifi" (the cloud), "mdns", "ble", "matter". */
  closed: Set<string>
  /** The network that it is in, where that isn't the home's first. */
  wifi?: string | undefined
  /** Counts the device's own changes of state. */
  seq: number
  /** The device receives commands and never reports its state. */
  isSilent?: boolean | undefined
  /** State that only the device knows, not the cloud. */
  own?: Params
}

/** A device as the files of the demo homes describe it. */
export interface ThingPlan {
  name: string
  uiid: number
  /** The name of the room, if it is in one. */
  room?: string
  online?: boolean
  params?: Params
  tags?: Params
  /** How it behaves from the beginning. */
  fault?: SimThing['fault']
  /** Any other field of the cloud's record. */
  [field: string]: unknown
}

/** A group of devices as the files of the demo homes describe it. */
export interface GroupPlan {
  name: string
  room?: string
  /** Names of the devices; the first is the main device. */
  members: string[]
  params?: Params
}

/** A home as the files of the demo homes describe it. */
export interface HomePlan {
  name: string
  /** E-mail address or phone number of the owner. */
  owner: string
  rooms?: string[]
  things?: ThingPlan[]
  groups?: GroupPlan[]
  members?: { account: string; comment?: string; expiredAt?: number }[]
}

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'
/** Names requests to the cloud by their path, their method, or both: "FAMILY", "POST", "PUT PANEL_SCENE". */
export type RequestName = V2Path | Method | `${Method} ${V2Path}`

/** What goes wrong with a request. */
export interface Trouble {
  /** The cloud does nothing and answers with this code. */
  error?: number
  /** No answer ever arrives. */
  isLost?: boolean
  /** The answer comes so many ms late. */
  delay?: number
  /** A field that the answer lacks, wherever it stands: "params", "scenes". */
  lacking?: string
  /** How many of the next answers go wrong; without it all. */
  times?: number
}
