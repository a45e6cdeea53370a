export { default } from '../../native/panel/localRoads'
