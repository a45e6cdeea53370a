export { powerEntry } from '../../../things/detail/powerEntry'
