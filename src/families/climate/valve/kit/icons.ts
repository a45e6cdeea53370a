import { Bed, CookingPot, DoorOpen, House, Snowflake, Sofa, Sun, Sunrise } from '../../../../ui/icons'

/** What a time of the day is for: get up, leave, come home, eat, rest, sleep, sun, frost. */
const pictures = [Sunrise, DoorOpen, House, CookingPot, Sofa, Bed, Sun, Snowflake]
export const ScheduleIconList = pictures.map((source, index) => ({ id: String(index + 1), source }))

/** The picture of a time for which none is stored. */
export const defaultIconId = '1'
export const getScheduleIcon = (id = ''): (typeof pictures)[number] =>
  (ScheduleIconList.find((icon) => icon.id === (id || defaultIconId)) ?? ScheduleIconList[0]!).source
