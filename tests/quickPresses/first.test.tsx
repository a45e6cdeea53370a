import { testPart } from './testPart'

testPart(0)
