/*
 * Tests the types at places 3, 7, 11 and so on.
 */
import { testQuickPresses } from './testPart'

testQuickPresses(3)
