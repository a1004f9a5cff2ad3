/** The engine of iPhones, whatever the browser calls itself. */
export const isIosEngine = (): boolean => CSS.supports('-webkit-touch-callout', 'none')
