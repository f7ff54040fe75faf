/**
 * Pairs the English wording of the commerce preview with Arabic, keyed by the exact text. Many
 * keys repeat strings kept elsewhere: the address in the customers' file, the order comment and
 * options in the history, the reviews and the policies. Whoever rewords one of those has to change
 * its key here as well, down to the punctuation, or the two no longer match. A coded text such as
 * "Size:Large|Milk:Oat milk" is one whole key, and its translation keeps the colons and the bar
 * that divide it. Digits inside the texts are written in Arabic forms too, so 30 days becomes ٣٠.
 */
export const twins: Record<string, string> = {
  // The address book and the orders
  '14 Ropewalk Lane': '١٤ زقاق الحبّالين',
  Galway: 'غالواي',
  Connacht: 'كوناخت',
  Delivered: 'تم التسليم',
  'Second floor, the blue door': 'الطابق الثاني، الباب الأزرق',
  'Size:Large|Milk:Oat milk': 'الحجم:كبير|الحليب:حليب الشوفان',

  // The shop's own wording
  'My basket': 'سلتي',
  'Please type the code of your coupon': 'يرجى كتابة رمز القسيمة',
  'About this order': 'تفاصيل الطلب',
  'Paid by': 'طريقة الدفع',
  'State of the order': 'حالة الطلب',
  'See what you ordered': 'عرض منتجات الطلب',
  'Pieces ordered': 'الكمية المطلوبة',
  'Rate this product': 'قيّم المنتج',
  'How did you like it?': 'ما رأيك فيه؟',
  'A title and a few words help the next customer choose.':
    'عنوان وبضع كلمات تساعد الزبون التالي على الاختيار.',
  'In a word': 'باختصار',
  'Tell us more': 'أخبرنا بالمزيد',
  'What our customers say': 'آراء زبائننا',
  'Nobody has rated this yet': 'لم يقيّمه أحد بعد',
  'Credit card': 'بطاقة ائتمان',
  Articles: 'سلع',
  'Save my details': 'حفظ بياناتي',
  'Save billing address': 'حفظ عنوان الفاتورة',
  'Save shipping address': 'حفظ عنوان الشحن',
  'Your billing address is saved': 'تم حفظ عنوان الفاتورة',
  'Your shipping address is saved': 'تم حفظ عنوان الشحن',
  'Tap the heart of a product to keep it here': 'المس قلب المنتج لتحفظه هنا',
  'Become a customer': 'أنشئ حسابًا',

  // Reviews
  'Amira Haddad': 'أميرة حداد',
  'Jonas Berg': 'يونس برغ',
  'My morning ritual': 'طقسي الصباحي',
  'Silky milk and still hot when it reached the ferry office.': 'حليب ناعم، ووصلت ساخنة إلى مكتب العبّارات.',
  'Good with oat milk': 'لذيذة مع حليب الشوفان',
  'Strong enough to taste the coffee. I wish the large one were larger.':
    'قوية بما يكفي لتذوق القهوة. ليت الحجم الكبير أكبر.',
  'Not too sweet': 'حلاوتها معتدلة',
  'Plenty of walnuts, and the slice is enough for two.': 'جوز وفير، والقطعة تكفي لاثنين.',
  'Just like at the counter': 'كما في المقهى تمامًا',
  'Roasted two days before it came. Chocolate and hazelnut in the stovetop pot.':
    'حُمّص قبل وصوله بيومين. نكهة شوكولاتة وبندق في إبريق الموقد.',
  'Heavy in a good way': 'ثقيل ومتين',
  'Keeps the coffee warm, and has survived a month in the dishwasher.':
    'يحفظ حرارة القهوة، وصمد شهرًا في غسالة الصحون.',

  // Policies
  'Our terms': 'شروطنا',
  Ordering: 'الطلب',
  'An order stands once we have confirmed it. If something has sold out meanwhile, we call you before we pack the rest.':
    'يصبح الطلب ساريًا بعد تأكيدنا له. وإن نفد صنف في الأثناء اتصلنا بك قبل تجهيز الباقي.',
  'Getting it to you': 'التوصيل إليك',
  'We cycle food around the harbour quarter during opening hours. Parcels leave the roastery within two working days.':
    'نوصل الطعام بالدراجة في حي الميناء خلال ساعات العمل. وتغادر الطرود المحمصة خلال يومي عمل.',
  Returns: 'الإرجاع',
  'Unused cups and brewers can come back within 30 days. If food or beans disappoint you, tell us and we make it right.':
    'يمكن إرجاع الأكواب والأدوات غير المستعملة خلال ٣٠ يومًا. وإن لم يعجبك الطعام أو البن فأخبرنا لنعوّضك.',
  'Your privacy': 'خصوصيتك',
  'What we keep': 'ما نحتفظ به',
  'Your name, addresses and orders, so that we can deliver and you can order again. We never keep card numbers.':
    'اسمك وعناوينك وطلباتك، لنوصل إليك ولتطلب من جديد. لا نحتفظ بأرقام البطاقات أبدًا.',
  'Who sees it': 'من يطّلع عليها',
  'Our staff, the courier and the payment service that you choose. Write to us and we delete your account.':
    'فريقنا ومندوب التوصيل وخدمة الدفع التي تختارها. راسلنا لنحذف حسابك.',
};
