import { YkInfraredHelper } from '../../../connectivity/infrared/YkInfraredHelper'
import { due } from '../../../core/due/due'

/** Stops blasters that were still learning a code when the app was closed. Returns a function that ends this. */
export const stopLearning = (): (() => void) =>
  due.follow('infraredLearning', {
    async finish({ id }) {
      await YkInfraredHelper.learnStopByYkSdk({ macAddress: id })
      return true
    },
  })
