import { YkInfraredHelper } from '../../../connectivity/infrared/YkInfraredHelper'
import { due } from '../../../core/due/due'

/** Blasters that were listening when the app ended are told to stop. Answers how to stop following them. */
export const stopLearning = (): (() => void) =>
  due.follow('infraredLearning', {
    async finish({ id }) {
      await YkInfraredHelper.learnStopByYkSdk({ macAddress: id })
      return true
    },
  })
