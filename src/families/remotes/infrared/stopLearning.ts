import { YkInfraredHelper } from '../../../connectivity/infrared/YkInfraredHelper'
import { due } from '../../../core/due/due'

/** Blasters that were listening when the app ended are told to stop. Returns how to stop. */
export const stopLearning = (): (() => void) =>
  due.follow('infraredLearning', {
    async finish({ id }) {
      await YkInfraredHelper.learnStopByYkSdk({ macAddress: id })
      return true
    },
  })
