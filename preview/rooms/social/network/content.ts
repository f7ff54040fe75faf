/** What the café's regulars have written so far. Texts are [English, Arabic]. */
type Twin = readonly [english: string, arabic: string];

/** With the three stripes of the flag. */
export const COUNTRIES: [Twin, direction: 'across' | 'down', ...stripes: string[]][] = [
  [['Netherlands', 'هولندا'], 'across', '#ae1c28', '#fff', '#21468b'],
  [['Nigeria', 'نيجيريا'], 'down', '#008751', '#fff', '#008751'],
  [['Italy', 'إيطاليا'], 'down', '#009246', '#fff', '#ce2b37'],
  [['Yemen', 'اليمن'], 'across', '#ce1126', '#fff', '#000'],
];

/** The first two are the app's demo users; the countries count from 1. */
export const PEOPLE: [Twin, gender: string, country: number, about: Twin][] = [
  [
    ['Nora Lindqvist', 'نورا لندكفست'],
    'f',
    1,
    ['Window seat, flat white, a crossword.', 'مقعد النافذة وفلات وايت وكلمات متقاطعة.'],
  ],
  [['Tomás Okafor', 'توماس أوكافور'], 'm', 2, ['I steer the early ferry.', 'أقود عبّارة الصباح الباكر.']],
  [
    ['Mara Bellini', 'مارا بيليني'],
    'f',
    3,
    ['Up at four, for the bread.', 'أستيقظ في الرابعة من أجل الخبز.'],
  ],
  [['Yusuf Haddad', 'يوسف حداد'], 'm', 4, ['Roaster. Ask me about Haraz.', 'محمّص قهوة. اسألوني عن بن حراز.']],
  [
    ['Ines de Wit', 'إيناس دي فيت'],
    'f',
    1,
    ['I draw boats and the people on them.', 'أرسم القوارب ومن عليها.'],
  ],
  [['Sam Adeyemi', 'سام أديمي'], 'm', 0, ['Bicycle courier, espresso tester.', 'ساعي دراجة ومتذوق إسبريسو.']],
  [['Lucia Ferro', 'لوتشيا فيرو'], 'f', 3, ['The flower stall by the bridge.', 'كشك الزهور عند الجسر.']],
];

/**
 * A post names its kluster by position in this list, from 0: the loaf and the croissant have 0 and
 * belong to 'From the oven', the cortado question has 1 for 'Coffee talk'. Changing the order here
 * would move the posts to other klusters, so a new one goes at the end.
 */
export const KLUSTERS: Twin[] = [
  ['From the oven', 'من الفرن'],
  ['Coffee talk', 'حديث القهوة'],
  ['Around the harbour', 'حول الميناء'],
];

/** The oldest first; authors and klusters count from 0. */
export const POSTS: [author: number, kluster: number, Twin, picture?: string][] = [
  [6, 2, ['Tulips are in. First bunch goes on the café counter.', 'وصل التوليب، وأول باقة لمنضدة المقهى.']],
  [
    1,
    2,
    [
      'Fog on the water, so the 7:10 ferry waits. Time for a second cup.',
      'ضباب على الماء وعبّارة السابعة تنتظر. وقت لفنجان ثانٍ.',
    ],
  ],
  [
    4,
    2,
    ['My favourite corner of the quarter, in the morning light.', 'ركني المفضل في الحي تحت ضوء الصباح.'],
    'shop-front',
  ],
  [
    2,
    0,
    ['Thirty-six hours of patience in one loaf.', 'ست وثلاثون ساعة من الصبر في رغيف واحد.'],
    'sourdough',
  ],
  [5, 1, ['Is a cortado just a flat white in a hurry?', 'هل الكورتادو مجرد فلات وايت مستعجل؟']],
  [0, 1, ['Saturday, as it should be.', 'السبت كما ينبغي أن يكون.'], 'flat-white'],
  [
    3,
    1,
    [
      'Cupping on Thursday at five. Three new lots, bring a clean palate!',
      'جلسة تذوق يوم الخميس في الخامسة. ثلاثة محاصيل جديدة بانتظاركم!',
    ],
  ],
  [2, 0, ['Out of the oven ten minutes ago. Be quick.', 'خرج من الفرن قبل عشر دقائق. أسرعوا.'], 'croissant'],
];

/**
 * Both numbers are positions from 0, the first in POSTS and the second in PEOPLE. [7, 1] is Tomás
 * writing under the croissant, [4, 3] is Yusuf answering Sam's question about the cortado. Putting
 * a post or a person in the middle of those lists shifts every later number here. The network
 * turns the positions into ids when it is built and dates all four comments one day back. It puts
 * each new deed in front, so of the two under the croissant 'Worth the rain.' comes out first.
 */
export const COMMENTS: [post: number, author: number, Twin][] = [
  [7, 1, ['Keep two for me, I dock at nine.', 'احتفظي لي باثنتين، أرسو في التاسعة.']],
  [7, 0, ['Worth the rain.', 'تستحق عناء المطر.']],
  [5, 3, ['That is the new Huila in there.', 'هذا بن ويلا الجديد.']],
  [4, 3, ['We need to talk, Sam.', 'علينا أن نتحدث يا سام.']],
];
