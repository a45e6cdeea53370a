/*
 * Tests the types at places 0, 4, 8 and so on.
 */
import { testQuickPresses } from './testPart'

testQuickPresses(0)
