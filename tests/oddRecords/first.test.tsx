/*
 * Takes the types at places 0, 8, 16 and so on.
 */
import { testOddRecords } from './testPart'

testOddRecords(0)
