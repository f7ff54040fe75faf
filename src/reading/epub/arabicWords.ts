/** The page's own words. It loads no catalogue, and its document is the same file in every app. */
const NAMES: Record<string, string> = {
  Back: 'رجوع',
  Smaller: 'تصغير الخط',
  Larger: 'تكبير الخط',
  Contents: 'المحتويات',
};
const FAILURE = 'تعذّر فتح هذا الكتاب.';

/** Puts the Arabic names on the buttons of the reading page, and its notice of a failure into Arabic. */
export function putIntoArabic(page: Document): void {
  for (const button of page.querySelectorAll('[aria-label]')) {
    button.ariaLabel = NAMES[button.ariaLabel ?? ''] ?? button.ariaLabel;
  }
  Object.assign(page.getElementById('failure') ?? {}, { textContent: FAILURE, dir: 'rtl' });
}
