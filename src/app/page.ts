import type { ReactElement } from 'react';
import { type App, type Content, STEP_BACK } from '#/app/app';
import type { RouteName } from '#/app/routes';
import { subjects } from '#/app/subjects';
import { Visibility } from '#/app/visibility';
import type { Entry } from '#/navigation/navigator';
import { PageStore, type Subject } from '#/store/page_store';

/** A page on the stack. */
export type PageContent = Readonly<{ route: RouteName; about: unknown }>;

export const isPage = (content: PageContent | ReactElement): content is PageContent =>
  'route' in content;

/** A page or dialog on the stack. */
export type View = Entry<Exclude<Content, typeof STEP_BACK>>;

export const isView = (entry: Entry<Content>): entry is View => entry.content !== STEP_BACK;

const apps = new WeakMap<PageContent | ReactElement, App>();

/**
 * The application as a page sees it, with the item of that page. Dialogs share it with the page below them:
 * `below` belongs to the next entry down the stack.
 */
export function appOf(content: PageContent | ReactElement, below: App): App {
  const app = apps.get(content) ?? (isPage(content) ? openPage(content, below) : below);
  apps.set(content, app);
  return app;
}

function openPage({ route, about }: PageContent, below: App): App {
  const subject = (subjects as Partial<Record<RouteName, Subject<unknown>>>)[route];
  const store = subject ? new PageStore(below.store, subject, about) : below.store;
  return { ...below, store, visibility: new Visibility() };
}
