/*
 * Takes the types at places 7, 15, 23 and so on.
 */
import { testOddRecords } from './testPart'

testOddRecords(7)
