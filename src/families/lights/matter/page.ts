import { onlyLast } from '../../../things/kits/pacer/Pacer'
import { lightPage } from '../shared/lightPage'

/** One command when the finger is lifted, because Matter lights answer slowly. */
export default lightPage(() => ({ pace: onlyLast }))
