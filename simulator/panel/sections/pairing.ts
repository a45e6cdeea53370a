// The panel's section for Wi-Fi and new devices. The panel shows each file of this folder as a section.
export { default } from '../../native/wifi/section'
