export { ask, toast } from '../../../things/model/askCloud'
