export { fetchThings } from './thingsElsewhere'
