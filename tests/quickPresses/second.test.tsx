/*
 * Tests the types at places 1, 5, 9 and so on.
 */
import { testQuickPresses } from './testPart'

testQuickPresses(1)
