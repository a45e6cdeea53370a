// the cloud loads each file of this folder; its part of Matter stands beside the other Matter pieces
export { default } from '../native/peers/matterCloud'
