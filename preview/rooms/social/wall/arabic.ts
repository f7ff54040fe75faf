/**
 * Gives the Arabic text for each English text of the demo wall: its title, the people's names, the
 * posts and the comments. The key is the exact English wording, punctuation included, so a text
 * changed in the wall's demo content needs the same change here to keep its translation.
 */
export const twins: Record<string, string> = {
  'Harbour wall': 'حائط الميناء',
  Nora: 'نورا',
  Mara: 'مارا',
  Tomas: 'توماس',
  Layla: 'ليلى',
  Sean: 'شون',
  'First loaves of the day': 'أول أرغفة اليوم',
  'I could smell them from the pier.': 'شممت رائحتها من الرصيف.',
  'Who joins the harbour swim on Sunday? Coffee is on me afterwards.':
    'من يشاركنا السباحة في الميناء يوم الأحد؟ القهوة بعدها على حسابي.',
  'Count me in!': 'أنا معكم!',
  'How cold is the water?': 'ما مدى برودة الماء؟',
  'Eleven degrees. Hence the coffee.': 'إحدى عشرة درجة. ولهذا القهوة.',
  'I will hold the towels.': 'سأحمل لكم المناشف.',
  'We open early for you.': 'سنفتح مبكرًا من أجلكم.',
  'See you at eight then.': 'نلتقي في الثامنة إذن.',
  'My reward after the night shift': 'مكافأتي بعد نوبة الليل',
  'A blue scarf was left on the terrace. It waits at the counter.':
    'نُسي وشاح أزرق في الشرفة. تجدونه عند المنضدة.',
  'Still the best in town': 'ما زالت الأفضل في المدينة',
  'Welcome to our wall. Say hello!': 'أهلًا بكم على حائطنا. ألقوا التحية!',
};
