import type { MiniApp, SimpleMiniApp } from '#/models/miniapps/mini_app';

const routes = {
  'austria-hotel-cards': '/mini-apps-austria-cards',
  'fest-for-odin-cards': '/mini-apps-odin-cards',
  points: '/mini-apps-points',
  'life-points': '/mini-apps-life-points',
  'neko-syndicate-points': '/mini-apps-nek_syndicate-points',
  countdown: '/mini-apps-countdown',
} as const;

export type MiniAppRoute = (typeof routes)[keyof typeof routes];

const routeOf = (app: SimpleMiniApp): MiniAppRoute | null =>
  Object.hasOwn(routes, app.id) ? routes[app.id as keyof typeof routes] : null;

/** Opens a tool from a play. The list of tools may name some that this version does not have. */
export function goToScreen(app: SimpleMiniApp, open: (route: MiniAppRoute) => void): void {
  const route = routeOf(app);
  if (route) open(route);
}

/** Opens a tool from the list of tools, where some can only be explained. */
export function goToScreenCheckingOnlyInPlayApp(
  app: MiniApp,
  open: (route: MiniAppRoute | '/only-in-play-mini-app') => void,
  onOnlyInPlay: (app: MiniApp) => void,
  onOpen: (app: MiniApp) => void,
): void {
  const route = routeOf(app);
  if (app.usedOnlyFromPlay) {
    onOnlyInPlay(app);
    open('/only-in-play-mini-app');
  } else if (route) {
    onOpen(app);
    open(route);
  }
}
