/**
 * Pairs the café's English texts with their Arabic wording, as one flat table from whole text to
 * whole text. A lookup needs the exact English, down to curly apostrophes, long dashes and closing
 * punctuation, so an edit to an English text needs the same edit to its key here. A text without
 * an entry yields undefined, though the type says string. Sentences shown in pieces have an entry
 * for each piece, such as "or read" and "the long version". The table can't be turned round:
 * "Butter croissant" and "Butter croissants" share one Arabic text.
 */
export const twins: Record<string, string> = {
  // Welcome
  'Come in, the ovens are warm': 'تفضّلوا، الأفران دافئة',
  'Bread from our own oven, coffee roasted around the corner, and a table by the window: you are welcome at the harbour seven days a week.':
    'خبز من فرننا، وقهوة محمّصة على بُعد خطوات، وطاولة بجانب النافذة: نستقبلكم في الميناء كل أيام الأسبوع.',
  'Our menu': 'قائمتنا',
  'Opening hours': 'مواعيدنا',
  'Monday to Friday': 'الاثنين – الجمعة',
  Saturday: 'السبت',
  Sunday: 'الأحد',
  '7:30 – 18:00': '7:30 ص – 6 م',
  '8:00 – 18:00': '8 ص – 6 م',
  '9:00 – 14:00': '9 ص – 2 م',
  'Baked through the night': 'نخبز والمدينة نائمة',
  'Emil lights the oven at three. The first sourdough is on the shelf at half past seven, and on most days the last one is gone by noon. Call us and we put one aside for you.':
    'يشعل إميل الفرن في الثالثة فجرًا. يصل أول رغيف إلى الرفّ في السابعة والنصف، وغالبًا ما ينفد الأخير قبل الظهر. اتصلوا بنا نحجز لكم رغيفًا.',
  'Friday is music night': 'الجمعة ليلة موسيقى',
  'Every Friday from seven we move the tables outside, light the lamps and let our neighbours play. Entry is free; soup and bread are on the stove.':
    'كل جمعة من السابعة مساءً نُخرج الطاولات ونضيء المصابيح ويعزف لنا الجيران. الدخول مجاني، والحساء ساخن والخبز جاهز.',

  // Menu
  'Flat white': 'فلات وايت',
  'Two shots of our house roast under silky milk. Oat milk costs nothing extra.':
    'جرعتا إسبريسو من تحميصنا تحت حليب مخملي. حليب الشوفان بلا زيادة في السعر.',
  'Butter croissant': 'كرواسون بالزبدة',
  'Folded for three days, baked every hour until noon. Contains gluten and milk.':
    'نطوي عجينته ثلاثة أيام ونخبزه كل ساعة حتى الظهر. يحتوي على الغلوتين والحليب.',
  'Harbour breakfast': 'فطور الميناء',
  'Fried egg, avocado on toasted sourdough, roast tomatoes and a glass of orange juice. Served until 14:00.':
    'بيضة مقلية، وأفوكادو على خبز محمّص، وطماطم مشوية وكأس من عصير البرتقال. نقدّمه حتى الثانية ظهرًا.',
  'Carrot cake': 'كعكة الجزر',
  'Mara’s grandmother’s recipe, with walnuts and a thick layer of cream cheese.':
    'وصفة جدّة مارا، بالجوز وطبقة سخيّة من الجبن الكريمي.',
  'Sourdough loaf': 'رغيف الخميرة الطبيعية',
  'One kilo of flour, water, salt and a starter older than our café. Keeps fresh for four days.':
    'كيلو من الطحين، وماء وملح، وخميرة أقدم من مقهانا. يبقى طازجًا أربعة أيام.',
  'Iced lemon tea': 'شاي مثلّج بالليمون',
  'Black tea, lemon and mint from the window sill, only lightly sweet.':
    'شاي أسود وليمون ونعناع من أصيص نافذتنا، بقليل من السكّر.',

  // Visit us
  'We look forward to seeing you': 'بانتظاركم دائمًا',
  'Come by': 'مرّوا بنا',
  '12 Harbour Street, Old Town': 'شارع الميناء 12، البلدة القديمة',
  'Send a message': 'أرسلوا رسالة',
  'Hello Quorvel Café, please keep a loaf for me:': 'مرحبًا مقهى كورفل، احجزوا لي رغيفًا من فضلكم:',
  'Write to us': 'راسلونا',
  'Plan a party on Skype': 'رتّبوا حفلتكم عبر سكايب',
  'Find out more': 'اعرفوا المزيد',

  // Our story
  'Two friends, one oven': 'صديقان وفرن واحد',
  'Quorvel Café began with a borrowed mixer and a window onto the harbour. Today nine of us bake, roast and pour here, and the window still opens first thing in the morning.':
    'بدأ مقهى كورفل بعجّانة مستعارة ونافذة تطلّ على الميناء. اليوم نحن تسعة نخبز ونحمّص ونصبّ القهوة، وما زالت النافذة أول ما نفتحه كل صباح.',
  'Coffee and guests': 'القهوة والضيوف',
  'Mara knows most of the neighbourhood by their cup. She roasts on Mondays and pours on all other days.':
    'تعرف مارا أهل الحيّ من فناجينهم. تحمّص البنّ يوم الاثنين وتقدّم القهوة في باقي الأيام.',
  'Bread and cake': 'الخبز والكعك',
  'Forty years at the oven have not cured him of humming. Ask Emil about his starter, but bring time.':
    'أربعون عامًا أمام الفرن ولم يكفّ عن الدندنة. اسألوا إميل عن خميرته، لكن تعالوا على مهل.',
  'Open since': 'نستقبلكم منذ',
  'From close by': 'من جيراننا',
  'Flour from the mill upriver, milk from a farm that we can see from the roof.':
    'الطحين من المطحنة أعلى النهر، والحليب من مزرعة نراها من سطحنا.',
  'Nothing goes to waste': 'لا نرمي شيئًا',
  'What is left at closing time goes to the food bank next door, every single day.':
    'ما يبقى عند الإغلاق يذهب كل يوم إلى بنك الطعام المجاور.',

  // Rate us, Guests say
  'Rate us here': 'قيّمونا هنا',
  'What did you like?': 'ما الذي أعجبكم؟',
  'Send review': 'إرسال التقييم',
  'New review in the app': 'تقييم جديد في التطبيق',
  Yelp: 'يلب',
  Zomato: 'زوماتو',
  'Ines Okafor': 'إيناس أوكافور',
  'The sourdough is worth the walk up the hill. Come before ten, it sells out.':
    'خبز الخميرة الطبيعية يستحق صعود التل. تعالوا قبل العاشرة، فهو ينفد.',
  'Tomás Lindqvist': 'توماس لندكفست',
  'Lovely flat white, and they had a high chair ready before we asked.':
    'فلات وايت رائع، وجهّزوا كرسي الأطفال قبل أن نطلبه.',
  Yusuf: 'يوسف',
  'Great cake, loud on Saturdays.': 'كعك ممتاز، لكن المكان صاخب يوم السبت.',
  'I came in for five minutes to get out of the rain. That was two hours and three croissants ago.':
    'دخلت خمس دقائق هربًا من المطر. مرّت ساعتان وثلاث قطع كرواسون وما زلت هنا.',
  'Aoife, harbour pilot': 'إيفا، مرشدة سفن في الميناء',
  'They remember that my daughter likes her cocoa lukewarm. She now plans our weekends around it.':
    'يتذكّرون أن ابنتي تحب الكاكاو فاترًا. صارت ترتّب عطلتنا كلها على موعده.',
  'Daniel and Juna': 'دانيال وجونا',
  'The only carrot cake that I would walk uphill for, and I have tried them all.':
    'كعكة الجزر الوحيدة التي أصعد التل من أجلها، وقد جرّبتها كلها.',
  'Margit, retired and proud': 'مارغيت، متقاعدة وفخورة',

  // Find us, Call us, Reserve, Catering, Workshops
  'Café at the harbour': 'المقهى في الميناء',
  'Kiosk in the park': 'الكشك في الحديقة',
  'River Gate, May to September': 'بوابة النهر، من مايو إلى سبتمبر',
  'Market stall': 'ركننا في السوق',
  'Church Square, Saturdays until noon': 'ساحة الكنيسة، كل سبت حتى الظهر',
  'One tap and we pick up': 'لمسة واحدة ونردّ عليكم',
  'Café and tables': 'المقهى والطاولات',
  'Bakery, from 4:00': 'المخبز، من الرابعة فجرًا',
  'Parties and catering': 'الحفلات والضيافة',
  'Breakfast table': 'طاولة الفطور',
  'Long table for twelve': 'طاولة طويلة لاثني عشر ضيفًا',
  'What do you plan, for how many guests, and when?': 'ما مناسبتكم؟ كم عدد الضيوف، ومتى؟',
  'Catering request from the app': 'طلب ضيافة من التطبيق',
  'Sourdough from scratch': 'خبز الخميرة الطبيعية من الصفر',
  'Latte art for two': 'فنّ اللاتيه لشخصين',
  'Kids bake croissants': 'الصغار يخبزون الكرواسون',

  // Links
  YouTube: 'يوتيوب',
  Pinterest: 'بنترست',
  'Our website': 'موقعنا الإلكتروني',
  'Allergen list (PDF)': 'قائمة مسبّبات الحساسية (PDF)',
  'The farm behind our milk': 'المزرعة التي يأتينا منها الحليب',
  'How was your visit?': 'كيف كانت زيارتكم؟',
  'Which cake comes next?': 'ما كعكتنا القادمة؟',
  'A coffee for the night shift': 'قهوة لوردية الليل',
  'Bread for the food bank': 'خبز لبنك الطعام',
  'Home bakers’ group': 'مجموعة خبّازي البيوت',
  'Jobs in the bakery': 'وظائف في المخبز',
  'From bean to cup': 'من الحبّة إلى الفنجان',
  'The oven that came by boat': 'الفرن الذي وصل بالقارب',
  'Coffee beans': 'حبوب القهوة',
  'Gift boxes': 'علب الهدايا',
  Bible: 'الكتاب المقدس',
  Quran: 'القرآن الكريم',
  'Bhagavad Gita': 'البهاغافاد غيتا',
  'Café loyalty card': 'بطاقة زبائننا الأوفياء',
  'Bake along with Mara': 'اخبزوا مع مارا',

  // Social profiles
  'Mara bakes': 'مارا تخبز',
  'First rhubarb of the year. It went straight into the buns & they will not last past noon.':
    'أول راوند هذا العام. دخل الفرن مع الفطائر فورًا، ولن تصمد إلى ما بعد الظهر.',
  'Carrot cake is back. Yes, with the walnuts.': 'عادت كعكة الجزر. نعم، بالجوز.',
  'We open at 8 on Sunday: the clocks change, the bread does not care.':
    'نفتح يوم الأحد في الثامنة: الساعات تتغيّر، والخبز لا يبالي.',
  'Cold brew season. Ask for the one with orange peel.': 'بدأ موسم القهوة الباردة. اطلبوها مع قشر البرتقال.',
  'Day 3 with the new rye starter. It has a name now.':
    'اليوم الثالث مع خميرة الجاودار الجديدة. صار لها اسم.',
  'Scored with a razor blade, baked at 250 °C, gone in an hour.':
    'شققناه بشفرة، وخبزناه على 250 درجة، واختفى في ساعة.',
  'Are these the butter ones?': 'هل هذا بالزبدة؟',
  'Always butter.': 'بالزبدة دائمًا.',
  'That heart!': 'ما أجمل هذا القلب!',
  'Saved me a loaf?': 'هل تركتم لي رغيفًا؟',
  'Behind the counter, with your name on it.': 'خلف الكاونتر، وعليه اسمك.',
  'Home.': 'بيتي الثاني.',
  'When is the next workshop?': 'متى الورشة القادمة؟',
  'Coffee, bread and a harbour view since 2014': 'قهوة وخبز وإطلالة على الميناء منذ 2014',
  'Bread class on Saturday': 'درس في الخبز يوم السبت',
  'Four hours, two loaves, one starter to take home. Six places are left.':
    'أربع ساعات ورغيفان وخميرة تأخذونها إلى البيت. بقيت ستة أماكن.',
  'The terrace is open again. Blankets are in the basket by the door.':
    'فتحنا الشرفة من جديد. البطانيات في السلّة قرب الباب.',
  'How we got two tons up the quay.': 'كيف رفعنا طنّين إلى الرصيف.',

  // Recipe of the week, Today’s bake
  'Emil’s overnight rolls': 'أرغفة إميل الصغيرة',
  'Five minutes in the evening, warm rolls for breakfast. Makes eight.':
    'خمس دقائق في المساء، وثمانية أرغفة ساخنة على الفطور.',
  'You need': 'المقادير',
  '500 g strong white flour': '500 غ من طحين الخبز الأبيض',
  '350 ml cold water': '350 مل من الماء البارد',
  '10 g salt': '10 غ من الملح',
  '1 g dry yeast, a good pinch': '1 غ من الخميرة الجافة، أي رشّة سخيّة',
  'In the evening': 'في المساء',
  'Stir everything in a large bowl until no dry flour is left. Cover it and leave it on the counter for ten to twelve hours.':
    'اخلطوا كل شيء في وعاء كبير حتى لا يبقى طحين جاف. غطّوا الوعاء واتركوه خارج الثلاجة من عشر ساعات إلى اثنتي عشرة ساعة.',
  'In the morning': 'في الصباح',
  'Heat the oven to 240 °C. Tip the dough onto a floured board, cut it into eight pieces and bake them for 20 minutes, until they sound hollow.':
    'سخّنوا الفرن إلى 240 درجة. اقلبوا العجين على لوح مرشوش بالطحين، وقطّعوه ثماني قطع، واخبزوها 20 دقيقة حتى تسمعوا لها صوتًا أجوف عند النقر.',
  'Questions?': 'عندكم سؤال؟',
  'Write to Emil': 'اكتبوا إلى إميل',
  'or read': 'أو اقرؤوا',
  'the long version': 'الوصفة المفصّلة',
  'Still warm when you get here:': 'يبقى ساخنًا حتى تصلوا:',
  'Sourdough and rye': 'خبز الخميرة الطبيعية والجاودار',
  'Butter croissants': 'كرواسون بالزبدة',
  'Cinnamon knots': 'عُقَد القرفة',
  'Focaccia with rosemary': 'فوكاتشا بإكليل الجبل',
  'Plum cake': 'كعكة البرقوق',
  'Fresh plum cake, from three o’clock': 'كعكة البرقوق الطازجة، من الثالثة عصرًا',
  '12 September': '12 سبتمبر',
};
