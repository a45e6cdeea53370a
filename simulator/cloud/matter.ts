export { default } from '../native/peers/matterCloud'
