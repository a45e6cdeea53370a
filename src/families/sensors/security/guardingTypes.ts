/** Types of devices that can trigger an alarm. */
export const guardingTypes: readonly number[] = [2026, 3026, 4026, 5026, 7002, 7003, 7016]
