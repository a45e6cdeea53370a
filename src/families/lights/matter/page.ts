import { onlyLast } from '../../../things/kits/pacer/Pacer'
import { lightPage } from '../shared/lightPage'

/** The page of Matter lights. A drag sends a single command, when the finger is lifted, because these lights answer slowly. */
export default lightPage(() => ({ pace: onlyLast }))
