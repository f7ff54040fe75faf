/**
 * Pairs the newsstand's English texts with their Arabic ones. The key is the whole English text,
 * punctuation included, so when a text is reworded where it is used, its key here has to change
 * with it.
 */
export const twins: Record<string, string> = {
  'Tides magazine': 'مجلة المدّ',
  'Market days': 'أيام السوق',
  'The people who feed the quarter, from first light to the last crate.':
    'من يطعمون الحي، من الفجر حتى آخر صندوق.',
  'Under sail': 'تحت الشراع',
  'Boatbuilders, borrowed dinghies and nine places to swim.': 'بناة القوارب وتسعة أماكن للسباحة.',
  'Keepers of the light': 'حرّاس الضوء',
  'A hundred and fifty years of storms, told from the lamp room.':
    'مئة وخمسون عامًا من العواصف تُروى من غرفة المصباح.',
  'The longest night': 'أطول ليلة',
  'Lanterns, late ferries and twelve recipes for cold hands.':
    'فوانيس وعبّارات ليلية واثنتا عشرة وصفة للأيدي الباردة.',
  'Tides is the quarterly of the harbour quarter, written by the people who live here.':
    'المدّ مجلة فصلية لحي الميناء يكتبها أهله.',
  'Tides by PayPal': 'المدّ عبر باي بال',
};
