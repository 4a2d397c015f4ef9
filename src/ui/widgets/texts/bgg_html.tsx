import { clsx } from 'clsx';
import createDOMPurify from 'dompurify';
import { type MouseEvent, useMemo } from 'react';
import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { ResData } from '#/res/res_data';
import css from '#/ui/widgets/texts/bgg_html.module.css';

/** A description or a post from BGG. Anybody can write one, so only what is harmless is shown. */
export function BGGHtml({ data }: { data: string }) {
  const app = useApp();
  const html = useMemo(() => ({ __html: cleanHtml(data) }), [data]);
  const open = (event: MouseEvent) => {
    const link = event.target instanceof Element ? event.target.closest('a') : null;
    if (!link) return;
    event.preventDefault();
    const address = link.getAttribute('href');
    if (address) launchUrlOrShowSnackbar(app, address);
  };
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: a link that is opened by keyboard is clicked, too
    <div
      ref={hideBrokenPictures}
      onClick={open}
      dangerouslySetInnerHTML={html}
      className={clsx('normal', css.html, /<(p|br|div)\b/i.test(data) && css.marked)}
    />
  );
}

/** Some are long gone, and what has no https is not loaded. */
function hideBrokenPictures(box: HTMLElement | null) {
  const hide = ({ target }: Event) => {
    if (target instanceof HTMLImageElement) target.hidden = true;
  };
  box?.addEventListener('error', hide, { capture: true });
  return () => box?.removeEventListener('error', hide, { capture: true });
}

const purifier = createDOMPurify(window);
purifier.addHook('afterSanitizeAttributes', element => {
  for (const name of ['href', 'src']) {
    const address = element.getAttribute(name);
    if (address === null) continue;
    const complete = ResData.getBGGLink(address);
    if (complete) element.setAttribute(name, complete);
    else element.removeAttribute(name);
  }
});

/**
 * Elements that could pass for a part of the application or lead away from it, or that the page may not load
 * anyway.
 */
const forbidden = {
  FORBID_TAGS: [
    ...['map', 'area'],
    ...['style', 'form', 'input', 'button', 'textarea', 'select', 'dialog'],
    ...['video', 'audio', 'source', 'track'],
  ],
  FORBID_ATTR: ['style', 'class', 'id'],
};

const cleanHtml = (data: string): string =>
  purifier.sanitize(data, { USE_PROFILES: { html: true }, ...forbidden });

/** The words alone. */
export const textOfHtml = (data: string): string =>
  new DOMParser().parseFromString(data, 'text/html').body.textContent;
