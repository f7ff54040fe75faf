/**
 * Maps the English texts of the menu and the shop to their Arabic twins: headings and notes first,
 * then categories, options, and dishes and goods with their descriptions. The key is the entire
 * English text, so a reworded sentence or a dropped full stop finds no entry until its key here is
 * changed too. Nothing is put together from parts: 'Espresso' and 'Espresso cup' are separate
 * entries. A text has one twin wherever it is used, and the twins follow the sense more than the
 * words: 'Order food' reads "order now". Editors may show the Arabic from right to left.
 */
export const twins: Record<string, string> = {
  'Order food': 'اطلب الآن',
  Shop: 'المتجر',
  'Our favourites': 'الأكثر طلبًا',
  'Offers of the week': 'عروض الأسبوع',
  'Search the menu': 'ابحث في القائمة',
  'Search the shop': 'ابحث في المتجر',
  Add: 'أضف',
  'Delivery charge': 'رسوم التوصيل',
  'Terms of ordering': 'شروط الطلب',
  'Your privacy': 'خصوصيتك',
  'Nothing found': 'لم نجد شيئًا',
  Popular: 'الأكثر رواجًا',

  // Categories
  Coffee: 'قهوة',
  Breakfast: 'فطور',
  Bakery: 'مخبوزات',
  Lunch: 'غداء',
  'Cold drinks': 'مشروبات باردة',
  'Whole loaves': 'أرغفة كاملة',
  Beans: 'بُنّ',
  Cups: 'أكواب',
  Brewing: 'أدوات التحضير',
  Gifts: 'هدايا',
  'All our roasts': 'كل محاصيلنا',
  Blends: 'خلطات',
  'Single farms': 'من مزرعة واحدة',

  // Options
  Regular: 'عادي',
  Large: 'كبير',
  Milk: 'الحليب',
  'Whole milk': 'كامل الدسم',
  'Oat milk': 'حليب الشوفان',
  'On the side': 'طبق جانبي',
  Avocado: 'أفوكادو',
  'Smoked salmon': 'سلمون مدخّن',
  Grind: 'الطحن',
  'Whole beans': 'حبوب كاملة',
  'For filter': 'للتقطير',
  'For espresso': 'للإسبريسو',
  Bag: 'الكيس',
  'Small bag': 'كيس صغير',
  'Double bag': 'كيس مضاعف',
  Glaze: 'اللون',
  'Harbour blue': 'أزرق بحري',
  Terracotta: 'طيني',
  'Second choice': 'نخب ثانٍ',
  'Net weight 250 g': 'الوزن الصافي 250 غ',

  // The menu and the shop
  'Two short shots of our Harbour Blend under a thin layer of silky milk.':
    'جرعتان قصيرتان من خلطة الميناء تحت طبقة رقيقة من الحليب الحريري.',
  Espresso: 'إسبريسو',
  'Short and sweet with notes of cocoa and dried fig. Comes with a glass of water.':
    'قصير وحلو بنكهة الكاكاو والتين المجفف. يُقدَّم مع كأس ماء.',
  'Filter of the day': 'قهوة اليوم المقطّرة',
  'Brewed by hand from the beans that we roasted on Monday.': 'نحضّرها يدويًا من البنّ الذي حمّصناه يوم الاثنين.',
  'Hot chocolate': 'شوكولاتة ساخنة',
  'Dark chocolate melted into hot milk with a spoon of whipped cream.':
    'شوكولاتة داكنة ذائبة في حليب ساخن مع ملعقة من الكريمة المخفوقة.',
  'Eggs from the farm on the hill with roast tomatoes and two slices of toasted sourdough.':
    'بيض من مزرعة التل مع طماطم مشوية وشريحتين من الخبز المحمّص.',
  'Granola bowl': 'وعاء الغرانولا',
  'Oats baked with honey on thick yoghurt with berries of the season.':
    'شوفان محمّص بالعسل على زبادي كثيف مع توت الموسم.',
  'Avocado toast': 'توست الأفوكادو',
  'Sliced avocado with radish and lemon on warm sourdough.': 'شرائح أفوكادو مع الفجل والليمون على خبز دافئ.',
  'Folded over three days and baked every hour until noon.':
    'نطويه على مدى ثلاثة أيام ونخبزه كل ساعة حتى الظهر.',
  'A thick slice with walnuts and cream cheese frosting.': 'شريحة سميكة بالجوز وكريمة الجبن.',
  'Cinnamon bun': 'لفافة القرفة',
  'Soft and sticky with a little cardamom. Fresh again tomorrow at eight.':
    'طرية وحلوة مع قليل من الهيل. تعود طازجة غدًا في الثامنة.',
  'Country sourdough': 'خبز ريفي مخمّر',
  'Flour and water and salt and a night in the cold room.': 'دقيق وماء وملح وليلة في الغرفة الباردة.',
  'Seeded baguette': 'باغيت بالبذور',
  'A crisp crust under sesame and poppy seeds.': 'قشرة مقرمشة تحت السمسم وحبة البركة.',
  'Tomato soup': 'حساء الطماطم',
  'Roast tomatoes with basil and a swirl of cream. Bread is on the house.':
    'طماطم مشوية مع الريحان وقليل من الكريمة. الخبز ضيافة منا.',
  'Salmon bagel': 'بيغل بالسلمون',
  'Salmon from the smokehouse next door with cream cheese and dill.':
    'سلمون من مدخنة الجيران مع الجبن الكريمي والشبت.',
  'Peach iced tea': 'شاي مثلج بالخوخ',
  'Black tea steeped overnight with ripe peaches.': 'شاي أسود منقوع طوال الليل مع خوخ ناضج.',
  'Mint lemonade': 'ليموناضة بالنعناع',
  'Pressed lemons with mint from our window boxes.': 'ليمون معصور مع نعناع من أحواض نوافذنا.',
  'Harbour Blend': 'خلطة الميناء',
  'The coffee that we pour all day. Beans from Brazil give it body and a taste of cocoa while a washed lot from Colombia adds the sweetness of dried fig. We roast it every Monday in the old net loft behind the café and send it out within the week.':
    'القهوة التي نقدّمها طوال اليوم. تمنحها حبوب البرازيل قوامًا وطعم الكاكاو بينما يضيف محصول مغسول من كولومبيا حلاوة التين المجفف. نحمّصها كل يوم اثنين في مخزن الشباك القديم خلف المقهى ونرسلها إليكم خلال الأسبوع نفسه.',
  'Night Watch Decaf': 'قهوة السهرة بلا كافيين',
  'All the comfort and none of the caffeine. Tastes of toffee and toasted almond.':
    'كل الدفء بلا كافيين. بطعم التوفي واللوز المحمّص.',
  'Ethiopia Guji': 'إثيوبيا قوجي',
  'A light roast that smells of jasmine and tastes of peach. Best as a filter coffee.':
    'تحميص خفيف برائحة الياسمين وطعم الخوخ. أطيب ما تكون مقطّرة.',
  'Kenya Nyeri': 'كينيا نييري',
  'Bright as blackcurrant. The new harvest is on its way.': 'منعشة كالكشمش الأسود. المحصول الجديد في الطريق.',
  'Stoneware mug': 'كوب فخاري',
  'Thrown by hand in the pottery across the quay. Safe in the dishwasher.':
    'مصنوع يدويًا في مشغل الفخار على الرصيف المقابل. آمن في غسالة الصحون.',
  'Espresso cup': 'فنجان إسبريسو',
  'The thick little cup from our bar with its saucer.': 'فنجان مقهانا الصغير السميك مع صحنه.',
  'Travel cup': 'كوب السفر',
  'Keeps a coffee hot for the whole ferry ride and never drips.':
    'يحفظ القهوة ساخنة طوال رحلة العبّارة ولا يسرّب.',
  'Pour-over set': 'طقم التقطير',
  'A ceramic cone on a glass jug with forty paper filters.':
    'قمع خزفي على إبريق زجاجي مع أربعين مرشّحًا ورقيًا.',
  'Stovetop pot': 'إبريق الموقد',
  'Three small cups of strong coffee in five minutes.': 'ثلاثة فناجين من القهوة القوية في خمس دقائق.',
  'Breakfast box': 'صندوق الفطور',
  'A bag of beans with a mug and a jar of our marmalade. We write the card for you.':
    'كيس بنّ وكوب ومرطبان من مربّانا. نكتب البطاقة عنكم.',
  'Canvas bag': 'حقيبة قماشية',
  'Sewn from sailcloth and large enough for two loaves.': 'مخيطة من قماش الأشرعة وتتسع لرغيفين.',
  'Orange marmalade': 'مربّى البرتقال',
  'Bitter oranges cut by hand and cooked in a copper pan.': 'نارنج مقطّع باليد ومطبوخ في قدر نحاسي.',
};
