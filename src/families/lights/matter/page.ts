import { onlyLast } from '../../../things/kits/pacer/Pacer'
import { lightPage } from '../shared/lightPage'

/** One command for each gesture: Matter lights take their time. */
export default lightPage(() => ({ pace: onlyLast }))
