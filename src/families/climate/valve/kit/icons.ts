import { Bed, CookingPot, DoorOpen, House, Snowflake, Sofa, Sun, Sunrise } from '../../../../ui/icons'

/** What a time of the day is for: get up, leave, come home, eat, rest, sleep, sun, frost. */
const pictures = [Sunrise, DoorOpen, House, CookingPot, Sofa, Bed, Sun, Snowflake]
/** The pictures that the user can give to a time of a valve's schedule, with their ids. */
export const ScheduleIconList = pictures.map((source, index) => ({ id: String(index + 1), source }))

/** Finds the picture of a time in the schedule by its stored id; without one it is the first. */
export const getScheduleIcon = (id = ''): (typeof pictures)[number] =>
  (ScheduleIconList.find((icon) => icon.id === (id || '1')) ?? ScheduleIconList[0]!).source
