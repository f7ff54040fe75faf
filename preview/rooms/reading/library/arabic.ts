/**
 * Pairs English texts with their Arabic twins; the second key joins three titles with bars, and
 * its value keeps their number and order.
 */
export const twins: Record<string, string> = {
  'Reading corner': 'ركن القراءة',
  'Harbour Mornings|Brewing at home|Our sourdough diary':
    'صباحات الميناء|تحضير القهوة في البيت|يوميات خميرتنا',
};
