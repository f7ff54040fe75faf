/** The page's own words. It loads no catalogue, and its document is the same file in every app. */
const NAMES: Record<string, string> = {
  Back: 'رجوع',
  Smaller: 'تصغير الخط',
  Larger: 'تكبير الخط',
  Contents: 'المحتويات',
};
const NOTICES = { failure: 'تعذّر فتح هذا الكتاب.', missing: 'هذا الفصل غير موجود في الكتاب.' };

/** Puts the Arabic names on the buttons of the reading page, and its notices into Arabic. */
export function putIntoArabic(page: Document): void {
  for (const button of page.querySelectorAll('[aria-label]')) {
    button.ariaLabel = NAMES[button.ariaLabel ?? ''] ?? button.ariaLabel;
  }
  for (const [id, textContent] of Object.entries(NOTICES))
    Object.assign(page.getElementById(id) ?? {}, { textContent, dir: 'rtl' });
}
