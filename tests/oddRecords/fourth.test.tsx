/*
 * Takes the types at places 3, 11, 19 and so on.
 */
import { testOddRecords } from './testPart'

testOddRecords(3)
