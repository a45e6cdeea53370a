/*
 * Takes the types at places 5, 13, 21 and so on.
 */
import { testOddRecords } from './testPart'

testOddRecords(5)
