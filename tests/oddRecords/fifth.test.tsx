import { testPart } from './testPart'

testPart(4)
