export interface Room {
  id: string
  name: string
  index?: number
}

/** The cloud's record of a home. */
export interface Home {
  id: string
  name: string
  /** 1: the user's own; else one that was shared with the user. */
  familyType: number
  apikey?: string
  index?: number
  roomList?: Room[]
  members?: Record<string, any>[]
  [field: string]: unknown
}
