import type { Page } from '@playwright/test';

/**
 * The size of letters that the user has set in the browser. Unlike a style of the page, it also counts for media
 * queries in `em`.
 */
export async function setLetters(page: Page, standard: number): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Page.setFontSizes', { fontSizes: { standard } });
}

/**
 * Texts that are cut off or lie over each other when all are twice as large, as some people set them on their
 * phone, and icons that have stayed small beside them.
 */
export async function findFaultsInLargeLetters(page: Page): Promise<string[]> {
  const icons = await page.evaluateHandle(() =>
    // Those within pictures belong to them.
    [...document.querySelectorAll(':not([aria-hidden], [data-tag]) > .notranslate')].map(icon => ({
      icon,
      size: icon.clientHeight,
    })),
  );
  await setLetters(page, 32);
  // Lists measure their rows again.
  await page.waitForTimeout(300);
  const smallIcons = await icons.evaluate(all =>
    all
      .filter(
        ({ icon, size }) => size > 0 && size < 36 && icon.isConnected && icon.clientHeight <= size,
      )
      .map(({ icon }) => `icon ${icon.textContent}`),
  );
  const faults = await page.evaluate(() => {
    type Line = Readonly<{ element: Element; layer: Element | null; isCut: boolean; box: DOMRect }>;

    /** The visible part of a line, and the layer above the page in which it stands, if any. */
    const look = (element: Element, line: DOMRect): Line => {
      let { left, right, top, bottom } = line;
      let layer: Element | null = null;
      let isCut = false;
      // Whether its hidden part can be scrolled into sight.
      let [scrollsDown, scrollsAside] = [false, false];
      const isPart = (hidden: number) => hidden > line.height / 4 && hidden < line.height * 0.75;
      for (let around: Element | null = element; around; around = around.parentElement) {
        const { overflowX, position, textOverflow } = getComputedStyle(around);
        if (/fixed|sticky/.test(position)) layer ??= around;
        if (overflowX === 'visible') continue;
        const edge = around.getBoundingClientRect();
        const scrolls = /auto|scroll/.test(overflowX);
        // A bar on top of the page keeps its place while the page scrolls.
        scrollsDown ||= scrolls && !layer;
        // Tabs may be wider than the screen, but no page. An ellipsis says that there is more.
        const isRow = scrolls && around.scrollHeight <= around.clientHeight;
        scrollsAside ||= isRow || textOverflow === 'ellipsis';
        isCut ||=
          (!scrollsDown &&
            (isPart(edge.top - top) || (!scrolls && isPart(bottom - edge.bottom)))) ||
          (!scrollsAside && left < edge.right - 3 && right > edge.right + 3);
        [left, right] = [Math.max(left, edge.left), Math.min(right, edge.right)];
        [top, bottom] = [Math.max(top, edge.top), Math.min(bottom, edge.bottom)];
      }
      const [width, height] = [Math.max(0, right - left), Math.max(0, bottom - top)];
      return { element, layer, isCut, box: new DOMRect(left, top, width, height) };
    };

    const lines: Line[] = [];
    const page = [...document.querySelectorAll('[role=dialog]')].at(-1) ?? document.body;
    const texts = document.createTreeWalker(page, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const element = texts.currentNode.parentElement;
      if (!element?.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
      if (element.closest('[inert], span[aria-hidden], [role=status], svg')) continue;
      // A button that shows only while it has the focus.
      const { clipPath } = getComputedStyle(element.closest('button') ?? element);
      if (clipPath !== 'none') continue;
      const range = document.createRange();
      range.selectNodeContents(texts.currentNode);
      lines.push(...[...range.getClientRects()].map(line => look(element, line)));
    }
    const cut = lines
      .filter(({ isCut }) => isCut)
      .map(({ element }) => `"${element.textContent}" is cut`);
    const overlaps = lines.flatMap((one, index) =>
      lines
        .slice(index + 1)
        .filter(({ element, layer, box: { left, right, top, bottom } }) => {
          const width = Math.min(one.box.right, right) - Math.max(one.box.left, left);
          const height = Math.min(one.box.bottom, bottom) - Math.max(one.box.top, top);
          // Lines are higher than their letters.
          return element !== one.element && layer === one.layer && width > 3 && height > 8;
        })
        .map(({ element }) => `"${one.element.textContent}" and "${element.textContent}"`),
    );
    return [...cut, ...overlaps];
  });
  await setLetters(page, 16);
  return [...new Set([...smallIcons, ...faults])];
}
