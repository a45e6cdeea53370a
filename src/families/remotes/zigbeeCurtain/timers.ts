import { I18n, writePercent } from '../../../core/texts/I18n'
import { motorOf, toPlace } from '../../../things/kits/motor/drive'
import { describeMotion } from '../../../things/kits/motor/describeMotor'
import { motorTimers } from '../../../things/kits/motor/motorTimers'
import type { Params } from '../../../things/templates/template'

interface PlaceTimer {
  openPercent: number
}
const [open, closed] = [0, 100]
const ends = { open, close: closed, pause: open }
const read = ({ openPercent }: Params): number => toPlace(openPercent) ?? 50

/** These motors only take places: their ends stand for open and closed. */
export const placeTimers = motorTimers({
  first: { openPercent: open },
  parse: (action) => ({
    openPercent: read(action),
    filter: (params: Params) => 'openPercent' in params,
    toTimerDo: ({ openPercent }: PlaceTimer): Params => ({ openPercent }),
  }),
  describe(timer: PlaceTimer) {
    const place = read(timer)
    return place === open ? describeMotion('open') : place === closed ? describeMotion('close') : writePercent(place)
  },
  read({ openPercent: place }) {
    return place === open ? { motion: 'open' } : place === closed ? { motion: 'close' } : { place }
  },
  write: (timer, { motion, place }) => void (timer.openPercent = motion ? ends[motion] : place!),
  getPlace: (thing) => ({
    isForward: true,
    tip: motorOf(thing)?.canPercentControl() ? undefined : I18n.t('SET_LIMIT_POSITION_FIRST'),
  }),
})
