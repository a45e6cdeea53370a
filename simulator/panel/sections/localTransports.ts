export { default } from '../../native/panel/localTransports'
