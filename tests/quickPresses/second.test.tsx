import { testPart } from './testPart'

testPart(1)
