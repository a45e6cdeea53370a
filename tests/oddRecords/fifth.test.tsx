/*
 * Takes the types at places 4, 12, 20 and so on.
 */
import { testOddRecords } from './testPart'

testOddRecords(4)
