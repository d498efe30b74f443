const LANGUAGE_TYPES: Record<string, string> = { zh: '1', 'zh-CN': '1', 'zh-TW': '2' }

/** Language type of a locale of the operating system; English for all that the client does not speak. */
export const systemLanguageType = (locale: string) => LANGUAGE_TYPES[locale] ?? '3'
