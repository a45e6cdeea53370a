import { I18n, type TextKey, writePercent } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { CustomCameraModule } from '../../../native/cameras'
import type { ArrayOption } from '../../../ui/pickers/screens'
import { cameraRead } from '../shared/cameraCalls'
import { type CameraZone, getZoneOffset, getZoneOptions } from './cameraZone'

/** Settings that are stored on the camera alone. */
export interface CameraValues {
  /** The volume of the loudspeaker, in percent. */
  voice: number
  /** The volume of the microphone, in percent. */
  micVoice: number
  /** Not the microphone, but the mains frequency, for which lamps flicker: 0 is 50 Hz, 1 is 60 Hz. */
  micSensitivity: number
  timeZone: CameraZone
}
/** The name of one of these settings. */
export type ValueKey = keyof CameraValues

type Choices = readonly { name: TextKey; value: number }[]
const volumes: Choices = [
  { name: 'HIGHT', value: 85 },
  { name: 'MEDIUM', value: 75 },
  { name: 'LOW', value: 40 },
]
const frequencies: Choices = [
  { name: 'ENVIRONMENTAL_MODE_50HZ', value: 0 },
  { name: 'ENVIRONMENTAL_MODE_60HZ', value: 1 },
]
const findChoice = (choices: Choices, value: number) => choices.find((choice) => choice.value === value)
/** Writes a volume by its name, or in percent if another app has set one that has no name here. */
export const writeVolume = (value: number): string => {
  const known = findChoice(volumes, value)
  if (known) return I18n.t(known.name)
  return Number.isNaN(value) ? '' : writePercent(value)
}
/** Compares two values of a setting; time zones by their offset. */
export const isSameValue = (a: CameraValues[ValueKey], b: CameraValues[ValueKey]): boolean =>
  typeof a === 'object' && typeof b === 'object' ? getZoneOffset(a) === getZoneOffset(b) : a === b
/** Writes the mains frequency by its name. */
export const writeFrequency = (value: number): string => {
  const known = findChoice(frequencies, value)
  return known ? I18n.t(known.name) : ''
}
const toOptions = (choices: Choices, chosen: number): ArrayOption[] =>
  choices.map(({ name, value }) => ({ name: I18n.t(name), value, isSelect: value === chosen }))

/** The choices for a setting, the current one selected. */
export const getOptions = async (key: ValueKey, values: CameraValues): Promise<ArrayOption[]> => {
  if (key === 'timeZone') return getZoneOptions(values.timeZone)
  return toOptions(key === 'micSensitivity' ? frequencies : volumes, values[key])
}

/** Reads all settings, one after the other, as the camera answers one question at a time. */
export async function readValues(did: string): Promise<CameraValues> {
  const { speakerVolume, micVolume } = await cameraRead(() => CustomCameraModule.getCameraVolume(did))
  const mode = await cameraRead(() => CustomCameraModule.getEnvironmentalModel(did))
  const { timeZoneHour, timeZoneMinu } = await cameraRead(() => CustomCameraModule.getTimeZone(did))
  return {
    voice: toNumber(speakerVolume, Number.NaN),
    micVoice: toNumber(micVolume, Number.NaN),
    micSensitivity: Number.parseInt(String(mode), 10),
    timeZone: { timeZoneHour, timeZoneMinu },
  }
}

const writers: { [K in ValueKey]: (did: string, value: any) => unknown } = {
  voice: (did, value) => CustomCameraModule.setSpeakerVolume(value, did),
  micVoice: (did, value) => CustomCameraModule.setMicVolume(value, did),
  micSensitivity: (did, value) => CustomCameraModule.setEnvironmentalModel(value, did),
  timeZone: (did, { timeZoneHour, timeZoneMinu }) =>
    CustomCameraModule.setTimeZone(
      did,
      Number.parseInt(String(timeZoneHour), 10),
      Number.parseInt(String(timeZoneMinu || 0), 10),
    ),
}
/** Sends a setting to the camera. */
export const writeValue = async (did: string, key: ValueKey, value: unknown): Promise<unknown> =>
  writers[key](did, value)
