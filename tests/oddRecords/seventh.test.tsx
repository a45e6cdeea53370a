/*
 * Takes the types at places 6, 14, 22 and so on.
 */
import { testOddRecords } from './testPart'

testOddRecords(6)
