/** Runs in the page: what a picture doesn't show. Controls that are too small for a finger, or have no name or no pressed look. */
export function unseenFaults(): string[] {
  // Declared inside because only the function's own source is sent to the page; a constant of the
  // module would be undefined there.
  const CONTROLS = 'a[href], button, input, select, textarea, [onclick]';
  // `:is(*)` matches any element, so `.btn:active` becomes a selector that finds the button
  // without its being pressed.
  const pressed = [...document.styleSheets]
    .filter(({ href }) => href?.startsWith('file:'))
    .flatMap((sheet) => [...sheet.cssRules] as CSSStyleRule[])
    .filter(({ selectorText }) => selectorText?.includes(':active'))
    .map(({ selectorText }) => selectorText.replaceAll(':active', ':is(*)'))
    .join();
  return [...document.querySelectorAll<HTMLInputElement>(CONTROLS)].flatMap((control) => {
    const isStandIn = control.closest('#viewer, #websiteView');
    if (isStandIn || !control.checkVisibility({ visibilityProperty: true })) return [];
    // A tap on the label reaches its control, so the label's area counts.
    const { width, height } = (control.closest('label') ?? control).getBoundingClientRect();
    const isInSentence = getComputedStyle(control).display === 'inline';
    // Only whether something is found matters: the `querySelector` yields an element, not a text.
    const name =
      control.ariaLabel ||
      control.title ||
      control.placeholder ||
      (control.labels?.[0] ?? control).innerText.trim() ||
      control.querySelector('[alt]:not([alt=""]), [aria-label]') ||
      (control.matches('[type=submit], [type=button]') && control.value);
    const start = control.outerHTML.replace(/\s+/g, ' ').slice(0, 110);
    // From 43.5 px a size rounds to 44 and passes. One control can have several faults; the filter
    // drops the tests that came out false.
    return [
      Math.min(width, height) < 43.5 &&
        !isInSentence &&
        `${Math.round(width)} x ${Math.round(height)} px: ${start}`,
      control.matches('a, button') && !control.matches(pressed) && `no pressed look: ${start}`,
      !name && `no name: ${start}`,
    ].filter((fault) => typeof fault === 'string');
  });
}
