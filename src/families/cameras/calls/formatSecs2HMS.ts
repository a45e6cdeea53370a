/*
 * Splits whole seconds into padded parts, with hours only from 3600 on: 3725 becomes "01:02:05".
 */
import { twoDigits } from '../../../core/util/digits'

/** Writes seconds as "00:42", "59:59" or "01:00:00". */
export function formatSecs2HMS(seconds: number): string {
  const parts = [Math.floor(seconds / 60) % 60, seconds % 60]
  return (seconds < 3600 ? parts : [Math.floor(seconds / 3600), ...parts]).map(twoDigits).join(':')
}
