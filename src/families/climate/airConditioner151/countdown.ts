import { sayMinutes } from '../appliance/sayMinutes'

const halfHours = 16
/** Every entry is half an hour more than the one before. */
export const getTimeHour = (): string[] => Array.from({ length: halfHours }, (_, index) => sayMinutes(30 * (index + 1)))
