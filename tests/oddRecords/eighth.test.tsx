import { testPart } from './testPart'

testPart(7)
