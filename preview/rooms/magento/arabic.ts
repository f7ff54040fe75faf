/**
 * Pairs whole English texts, line breaks included, with their Arabic wording.
 */
export const twins: Record<string, string> = {
  'Roastery store': 'متجر المحمصة',
  Lindqvist: 'لندكفست',
  '14 Ropewalk Lane\nSecond floor': '١٤ زقاق الحبّالين\nالطابق الثاني',
};
