import type { MiniApp } from '#/models/miniapps/mini_app';
import type { IconName } from '#/res/res_icons';

const tools = {
  'austria-hotel-cards': { route: '/mini-apps-austria-cards', icon: 'style' },
  'fest-for-odin-cards': { route: '/mini-apps-odin-cards', icon: 'style' },
  points: { route: '/mini-apps-points', icon: 'scoreboard' },
  'life-points': { route: '/mini-apps-life-points', icon: 'favorite' },
  'neko-syndicate-points': { route: '/mini-apps-nek_syndicate-points', icon: 'fact_check' },
  countdown: { route: '/mini-apps-countdown', icon: 'timer' },
} as const satisfies Record<string, { route: string; icon: IconName }>;

type Tool = (typeof tools)[keyof typeof tools];
type MiniAppRoute = Tool['route'];

const toolOf = (app: MiniApp): Tool | null =>
  Object.hasOwn(tools, app.id) ? tools[app.id as keyof typeof tools] : null;

export const getIcon = (app: MiniApp): IconName => toolOf(app)?.icon ?? 'apps';

/** Opens a tool from a play. The list of tools may name some that this version does not have. */
export function goToScreen(app: MiniApp, open: (route: MiniAppRoute) => void): void {
  const tool = toolOf(app);
  if (tool) open(tool.route);
}

/** Opens a tool from the list of tools, where some can only be explained. */
export function goToScreenCheckingOnlyInPlayApp(
  app: MiniApp,
  open: (route: MiniAppRoute | '/only-in-play-mini-app') => void,
  onOnlyInPlay: (app: MiniApp) => void,
): void {
  if (app.usedOnlyFromPlay) {
    onOnlyInPlay(app);
    open('/only-in-play-mini-app');
  } else {
    goToScreen(app, open);
  }
}
