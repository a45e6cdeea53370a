/*
 * Runs the shared `testOddRecords` with the number 2 as argument.
 */
import { testOddRecords } from './testPart'

testOddRecords(2)
