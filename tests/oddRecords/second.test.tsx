/*
 * Takes the types at places 1, 9, 17 and so on.
 */
import { testOddRecords } from './testPart'

testOddRecords(1)
