/** A page has no icon that could carry a number. */
export function setAppBadge(_count: number) {}
