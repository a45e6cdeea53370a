import { I18n } from '../../../core/texts/I18n'
import { toNumber, toText } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { type AlarmForm, buzzerForm, testTime } from '../../sensors/security/alarmForm'
import { DORRIK_PROTOCOL } from '../dorrik/protocol'

const kinds = [
  ['alert', 'MIRAVO_CLOCK'],
  ['doorbell', 'MIRAVO_DOORBELL'],
  ['alarm', 'MIRAVO_ALARM'],
] as const
/** The sounds of all hubs and panels of this maker. */
const sounds = kinds.flatMap(([kind, text]) => [1, 2, 3, 4, 5].map((turn) => ({ id: `${kind}${turn}`, text, turn })))

/** The `countdown` of a sound that lasts until the hub is disarmed. */
const always = -1
/** The alarm of a mode for which the user has set none yet. */
export const defaultTone = { test: false, sound: 'alert1', volume: 50, countdown: 2 } as const
/** The `sound` that silences the speaker. */
export const muted = 'none'

/** A command to the hub's speaker. */
export const toSpeakerCommand = (speaker_data: Params): Params => ({
  module: 'bridge',
  directive: { name: 'speaker', payload: { type: 'play_sound', speaker_data } },
})

const shared = { soundPage: 'DorrikAlarmRemindMusicScreen', wheel: { minutes: 30, first: 2 } } as const

/** Reads and writes an alarm as the home hub stores it, in `alarm_tone`. */
export const toneForm: AlarmForm = {
  ...shared,
  read({ sound, volume, countdown }) {
    const seconds = toNumber(countdown, defaultTone.countdown)
    return {
      sound: toText(sound) || defaultTone.sound,
      volume: toNumber(volume, defaultTone.volume),
      ...(seconds !== always && { seconds }),
    }
  },
  write: (record, { sound, volume, seconds = always }) => ({ ...record, sound, volume, countdown: seconds }),
  getSounds: () => sounds.map(({ id, text, turn }) => ({ id, name: `${I18n.t(text)}-${turn}` })),
  toTest: ({ sound, volume }) => ({ NO_SAVE_DB: true, ...toSpeakerCommand({ sound, volume, countdown: testTime }) }),
}

/** Reads and writes an alarm as wall panels store it, with the name of a sound file. */
export const fileForm: AlarmForm = {
  ...buzzerForm,
  ...shared,
  getSounds: (hub) => toneForm.getSounds!(hub).map(({ id, name }) => ({ id: `ring/${id}.mp3`, name })),
}

/** Returns what reads and writes alarms as this hub or panel stores them. */
export const getAlarmForm = (hub: Thing): AlarmForm => (stateOf(hub, DORRIK_PROTOCOL) ? toneForm : fileForm)
/** The name of a sound; undefined for one that the app doesn't know. */
export const nameSound = (hub: Thing, sound?: string): string | undefined =>
  getAlarmForm(hub).getSounds!(hub).find(({ id }) => id === sound)?.name
