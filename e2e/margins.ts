import type { Page } from '@playwright/test';

/** On a phone, texts, icons and pictures begin and end 16 pixels from the edges of the screen, unless they are centred. */
export const findWrongMargins = (page: Page): Promise<string[]> =>
  page.evaluate(margin => {
    const width = window.innerWidth;
    const top = [...document.querySelectorAll('[role=dialog]')].at(-1) ?? document.body;

    /** Whether it lies in something with a frame or ground of its own, or in what can be swiped. */
    const isInBox = (element: Element): boolean => {
      for (let around: Element | null = element; around; around = around.parentElement) {
        const { overflowX, borderLeftWidth, backgroundColor } = getComputedStyle(around);
        const isPainted =
          !/, 0\)$|^transparent$/.test(backgroundColor) || borderLeftWidth !== '0px';
        if (isPainted) return around.getBoundingClientRect().width < width;
        if (around.scrollWidth > around.clientWidth && /auto|scroll/.test(overflowX)) return true;
      }
      return false;
    };
    const isWrong = (distance: number) =>
      Math.abs(distance - margin) > 1.5 && Math.abs(distance - margin) < 11;

    const faults: string[] = [];
    const check = (element: Element, box: DOMRect, name: string) => {
      if (box.width === 0 || box.bottom < 0 || box.top > window.innerHeight) return;
      if (!isWrong(box.left) && !isWrong(width - box.right)) return;
      if (!element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) return;
      if (element.closest('[inert], header, nav, [role=tablist]') || isInBox(element)) return;
      if (getComputedStyle(element).textAlign === 'center') return;
      faults.push(`${name}: ${Math.round(box.left)} to ${Math.round(box.right)}`);
    };
    for (const icon of top.querySelectorAll('.notranslate, img')) {
      check(icon, icon.getBoundingClientRect(), `icon ${icon.textContent}`);
    }
    const texts = document.createTreeWalker(top, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const element = texts.currentNode.parentElement;
      if (!element || element.closest('.notranslate, .onlySaid')) continue;
      const range = document.createRange();
      range.selectNodeContents(texts.currentNode);
      const box = range.getBoundingClientRect();
      // The end of a line of text is ragged.
      const start = new DOMRect(box.left, box.top, Math.min(box.width, 1), box.height);
      check(element, start, `"${element.textContent}"`);
    }
    return faults;
  }, 16);
