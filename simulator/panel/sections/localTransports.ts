// The section for the ways to reach a device. It stands beside the simulated transports that it controls.
export { default } from '../../native/panel/localTransports'
