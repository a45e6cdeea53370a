import { testPart } from './testPart'

testPart(6)
