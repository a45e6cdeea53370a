import { lightPage } from './lightPage'

export default lightPage()
