export function getLanguageFiles(): Promise<Record<string, string>>
export function writeLanguageFiles(folder: string): Promise<void>
