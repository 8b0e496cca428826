let shown = 0;

export function setAppBadge(count: number) {
  shown = count;
}

export const appBadge = () => shown;
