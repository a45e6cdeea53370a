/*
 * Offers the light show only if its route exists, the thing has no `groupThing` and it supports
 * the phone's microphone. The checks stop at the first that fails, and the result is then an empty
 * list, not undefined.
 */
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import type { Thing } from '../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Music } from '../../../ui/icons'

/**
 * One constant for the check and the push, so the button opens the very route that was checked.
 */
const rhythmLive = 'RhythmLiveScreen'

/** The entry that opens the light show; empty for lamps that can't take part. */
export const getRhythmEntries = (navigation: ScreenNavigation, thing: Thing): DetailBarEntry[] =>
  hasRoute(rhythmLive) && !thing.groupThing && DeviceFunctionCreator.isSupportRhythmFromPhoneMic(thing)
    ? [
        {
          source: Music,
          text: I18n.t('RHYTHM_LIVE'),
          onPress: () => navigation.push(rhythmLive, { deviceid: thing.deviceid }),
        },
      ]
    : []
