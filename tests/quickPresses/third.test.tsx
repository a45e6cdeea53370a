import { testPart } from './testPart'

testPart(2)
