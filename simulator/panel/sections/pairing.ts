export { default } from '../../native/wifi/section'
