import { testPart } from './testPart'

testPart(5)
