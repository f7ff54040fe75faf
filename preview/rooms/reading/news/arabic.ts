/**
 * Pairs each English text of the news with its Arabic twin: names, headings, whole paragraphs,
 * captions, dates and readers' comments. The key is the complete English text, so an edit there,
 * even of a typographic apostrophe or a full stop, has to be made in the key as well, or the two
 * no longer match. A twin may be shorter than its original: the one about the growing market
 * mentions the fountain but not the lane. Dates are whole entries too, so a new day needs its own
 * line. Texts that occur more than once need just one entry, as keys are unique.
 */
export const twins: Record<string, string> = {
  'Ida Berg': 'إيدا بيرغ',
  'Latest news': 'آخر الأخبار',
  'The harbour': 'الميناء',
  'Food and market': 'الطعام والسوق',
  'Along the coast': 'على امتداد الساحل',
  'Harbour Post': 'بريد الميناء',
  'North Quay': 'الرصيف الشمالي',
  'Market Square': 'ساحة السوق',
  'The Point': 'رأس الميناء',
  'Rope Walk': 'درب الحبال',
  'The Marguerite on her first crossing.': 'مارغريت في رحلتها الأولى.',
  'The new landing stage at North Quay.': 'المرسى الجديد في الرصيف الشمالي.',
  'The night ferry is back after eleven years': 'عبّارة الليل تعود بعد أحد عشر عامًا',
  'At ten past eleven on Friday the Marguerite left North Quay with forty passengers, two bicycles and a cello. It was the first late crossing since the old boat was sold, and half the quarter came down in coats and slippers to wave her off.':
    'في الحادية عشرة وعشر دقائق من مساء الجمعة غادرت مارغريت الرصيف الشمالي وعلى متنها أربعون راكبًا ودراجتان وآلة تشيلو. كانت أول رحلة ليلية منذ بيع المركب القديم، فنزل نصف الحي بالمعاطف لتوديعها.',
  'The new boat runs on batteries and makes so little noise that the crew ring a hand bell before she moves. The crossing takes twelve minutes. For nurses at the island clinic it replaces a bus ride of nearly an hour.':
    'يعمل المركب الجديد بالبطاريات وهو هادئ إلى حدّ أن الطاقم يقرع جرسًا قبل أن يتحرك. تستغرق الرحلة اثنتي عشرة دقيقة، وتغني ممرضات عيادة الجزيرة عن ساعة في الحافلة.',
  'You can hear the water again. I had forgotten that it makes a sound.':
    'صرنا نسمع الماء من جديد. كنت قد نسيت أن له صوتًا.',
  'So says Ines Marlow, who steered the old ferry for nineteen years and came out of retirement to train the new crew. The council has paid for one winter. If sixty people a night use the boat by March, it stays.':
    'هكذا تقول إيناس مارلو التي قادت العبّارة القديمة تسعة عشر عامًا وعادت من تقاعدها لتدريب الطاقم. موّل المجلس شتاءً واحدًا، وإذا بلغ الركاب ستين كل ليلة حتى مارس فستبقى.',
  'Saturday, shortly before eight.': 'السبت قبيل الثامنة.',
  'Saturday market grows by a whole street': 'سوق السبت يتّسع شارعًا كاملًا',
  'From January the stalls will run on past the fountain and down Cooper Lane. Fourteen traders move off the waiting list, among them a cheesemaker, a knife grinder and two sisters who sell nothing but apples.':
    'ابتداءً من يناير تمتد الأكشاك إلى ما بعد النافورة. ينضم أربعة عشر بائعًا من قائمة الانتظار، بينهم صانع أجبان وسنّان سكاكين وأختان لا تبيعان إلا التفاح.',
  'The lane closes to cars from six until two. Shopkeepers who feared for their deliveries have been lent a cargo bicycle, and three of them have already asked to keep it.':
    'يُغلق الزقاق أمام السيارات من السادسة حتى الثانية. وقد أُعير أصحاب المحال دراجة شحن، فطلب ثلاثة منهم الاحتفاظ بها.',
  'The light has burned since 1874.': 'المنارة تضيء منذ عام 1874.',
  'Lighthouse opens its 112 steps to visitors': 'المنارة تفتح درجاتها المئة والاثنتي عشرة للزوار',
  'Volunteers have spent three summers scraping rust from the spiral stair. On Sundays they will now take eight people at a time up to the lamp room, where the keeper’s logbook still lies open at its last page.':
    'أمضى المتطوعون ثلاثة أصياف في إزالة الصدأ عن الدرج الحلزوني. وسيصحبون كل أحد ثمانية زوار في كل مرة إلى غرفة المصباح حيث ما زال سجل الحارس مفتوحًا على صفحته الأخيرة.',
  'The climb is free. Bring a jacket, and mind your head at step ninety.':
    'الصعود مجاني. أحضروا سترة وانتبهوا لرؤوسكم عند الدرجة التسعين.',
  'Thirty-six hours from flour to crust.': 'ست وثلاثون ساعة من الدقيق إلى القشرة.',
  'Up at three with the baker of Rope Walk': 'في الثالثة فجرًا مع خبّاز درب الحبال',
  'The starter is older than the apprentice and gets fed first. By four the ovens are hot, and by five the first fishermen are knocking at the back door with the exact change.':
    'الخميرة أكبر سنًا من المتدرّب وتُطعَم قبله. في الرابعة تسخن الأفران، وفي الخامسة يطرق أول الصيادين الباب الخلفي.',
  'There is no secret, the baker says, only a clock. A loaf that is hurried tastes of the hurry.':
    'يقول الخبّاز إنه لا سرّ في الأمر سوى الوقت، فالرغيف المستعجَل يحمل طعم العجلة.',
  'Last year’s lanterns over the inner basin.': 'فوانيس العام الماضي فوق الحوض الداخلي.',
  'A thousand lanterns for the longest night': 'ألف فانوس لأطول ليلة',
  'The primary school folded six hundred of them and the rowing club hung the rest. At seven the street lamps went out, and for one hour the harbour was lit by paper and candle alone.':
    'طوت المدرسة الابتدائية ستمئة منها وعلّق نادي التجديف الباقي. في السابعة أُطفئت مصابيح الشارع فأضاء الورق والشموع الميناء ساعة كاملة.',
  'The lanterns stay up until the new year, wind permitting.': 'تبقى الفوانيس حتى رأس السنة إن سمحت الريح.',
  'The last turn before the harbour wall.': 'المنعطف الأخير قبل سور الميناء.',
  'Youngest crew wins the winter regatta by a length': 'أصغر طاقم يفوز بسباق الشتاء بفارق قارب',
  'Their boat was borrowed and their sail was patched with a piece of awning. But when the wind dropped at the last buoy, the three sixteen-year-olds were the only ones who knew about the current under the wall.':
    'كان قاربهم مستعارًا وشراعهم مرقّعًا. لكن حين سكنت الريح عند العوامة الأخيرة كان الفتيان الثلاثة وحدهم يعرفون التيار تحت السور.',
  'The first cup of the new roast.': 'أول فنجان من التحميص الجديد.',
  'Coffee that crossed the ocean under sail': 'قهوة عبرت المحيط بالشراع',
  'Twenty sacks spent seven weeks in the hold of a schooner and were carried up from the quay by handcart. The café roasts them on Tuesdays for as long as they last.':
    'أمضى عشرون كيسًا سبعة أسابيع في عنبر سفينة شراعية ثم نُقلت من الرصيف بعربة يد. يحمّصها المقهى كل ثلاثاء حتى تنفد.',
  'The gables after their first coat.': 'الواجهات بعد طبقة الطلاء الأولى.',
  'The old warehouses get their colours back': 'المستودعات القديمة تستعيد ألوانها',
  'Under nine layers of grey the painters found ochre, rust and sea green. Skippers once told the houses apart by them, and the owners have agreed to bring each one back.':
    'تحت تسع طبقات من الرمادي وجد الدهّانون الأصفر والأحمر وأخضر البحر. كان الربابنة يميّزون البيوت بها، وقد وافق المالكون على إعادتها.',
  'Served with bread, and seconds.': 'يُقدَّم مع الخبز.',
  'One pot, one table: the Monday soup turns ten': 'قِدر واحد ومائدة واحدة: حساء الاثنين يتمّ عامه العاشر',
  'It began with the vegetables that the market had left over. Today ninety neighbours sit down together every week, pay what they like and wash their own bowls.':
    'بدأ الأمر بخضار فاضت عن السوق. واليوم يجلس تسعون جارًا معًا كل أسبوع، يدفعون ما يشاؤون ويغسلون أطباقهم.',
  'The winner, shortly before it was eaten.': 'الفائزة قبيل أن تؤكل.',
  'We tasted every cinnamon bun in the quarter': 'تذوّقنا كل لفائف القرفة في الحي',
  'Five judges, eleven buns and one pot of tea. The winner had cardamom in the dough and a dark, sticky underside. The judges did not want lunch.':
    'خمسة حكّام وإحدى عشرة لفافة وإبريق شاي. كان في عجينة الفائزة هيل، ولم يرغب الحكّام في الغداء.',
  '25 December': '25 ديسمبر',
  '24 December': '24 ديسمبر',
  '23 December': '23 ديسمبر',
  '22 December': '22 ديسمبر',
  '20 December': '20 ديسمبر',
  '19 December': '19 ديسمبر',
  '17 December': '17 ديسمبر',
  '14 December': '14 ديسمبر',
  '12 December': '12 ديسمبر',
  'Spring tide on Sunday: the low path will be under water': 'مدّ عالٍ يوم الأحد: الممر السفلي سيغمره الماء',
  'High water is at 14:20. Walkers should take the cliff path between noon and five.':
    'يبلغ المدّ ذروته في 14:20. على المشاة سلوك ممر الجرف بين الظهر والخامسة.',
  'Seal pups on the north beach': 'صغار الفقمة على الشاطئ الشمالي',
  'Please keep your distance and keep dogs on a lead. Their mothers are close by.':
    'يرجى الابتعاد وربط الكلاب، فأمهاتها قريبة.',
  'New buoys mark the channel': 'عوامات جديدة تحدّد الممر المائي',
  'The sandbank has moved forty metres to the east since the autumn storms.':
    'تحرّك اللسان الرملي أربعين مترًا شرقًا منذ عواصف الخريف.',
  'Winter timetable (PDF)': 'جدول الشتاء (PDF)',
  'I was on board. Thank you, Ines!': 'كنت على متنها. شكرًا يا إيناس!',
  'Could the last boat wait for the end of the cinema?': 'هل يمكن أن تنتظر الرحلة الأخيرة نهاية عرض السينما؟',
};
