export { ask } from '../../../things/model/askCloud'
