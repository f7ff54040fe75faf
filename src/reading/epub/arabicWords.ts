/** The page's own words. It loads no catalogue, and its document is the same file in every app. */
const NAMES: Record<string, string> = {
  Back: 'رجوع',
  Smaller: 'تصغير الخط',
  Larger: 'تكبير الخط',
  Contents: 'المحتويات',
};
const TEXTS = {
  font: 'الخط',
  failure: 'تعذّر فتح هذا الكتاب.',
  missing: 'هذا الفصل غير موجود في الكتاب.',
};

/** Puts the words of the reading page into Arabic, and its buttons in the order of an Arabic app. */
export function putIntoArabic(page: Document): void {
  for (const button of page.querySelectorAll('[aria-label]')) {
    button.ariaLabel = NAMES[button.ariaLabel ?? ''] ?? button.ariaLabel;
  }
  // The header alone: the book below has a direction of its own.
  page.querySelector('header')?.setAttribute('dir', 'rtl');
  for (const [id, textContent] of Object.entries(TEXTS))
    Object.assign(page.getElementById(id) ?? {}, { textContent, dir: 'rtl' });
}
