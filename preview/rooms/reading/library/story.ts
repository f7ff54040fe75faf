/** The text of the demo's book: each chapter is its heading and its paragraphs. */
export interface Story {
  /**
   * Goes into the book's metadata and decides its direction: 'ar' runs from right to left, 'en'
   * from left to right. A further language needs a look at direction in the book module, which
   * treats everything but 'ar' as left to right.
   */
  language: 'en' | 'ar';
  /**
   * Stands in the metadata and as the title of the contents page.
   */
  title: string;
  /**
   * Appears only in the metadata, as the creator; the pages themselves don't show it.
   */
  author: string;
  /**
   * One inner array for each chapter, the heading first and then one string for each paragraph.
   * The first English chapter has five strings, so it yields one h1 and four p elements. The order
   * of the chapters sets the file numbers, the contents and the reading order, so moving one
   * renumbers those after it. The strings end up in XHTML unchanged, which means that markup
   * characters would be read as markup.
   */
  chapters: string[][];
}

/**
 * The service takes this story for each language setting except 'sa'. Apostrophes are the
 * typographic ’, which needs no escape either in these single-quoted strings or in the XHTML.
 */
export const english: Story = {
  language: 'en',
  title: 'Harbour Mornings',
  author: 'Mara Bellini',
  chapters: [
    [
      'Four o’clock',
      'The key to the back door is the coldest thing I own. I have tried keeping it in my glove, and once, in February, in my mouth, but by the time I have cycled along the quay it has always found its way back to the temperature of the sea.',
      'Inside, the dough has been working all night without me. I lift the cloths one by one, as a nurse goes through a ward. Forty loaves, and each has had a slightly different night. The ones by the window are sulking. The ones above the dishwasher have got ideas.',
      'The oven takes fifty minutes to wake, and there is nothing to do about it. For years I filled that time with lists. Now I sit on the flour bin with the lights off and listen to the ropes of the boats, which knock on their masts like guests who have come too early.',
      'At ten to five the first tray goes in. At five past, the smell reaches the street, and the street, which has been pretending to sleep, gives up.',
    ],
    [
      'The early ferry',
      'Tomás does not order. He puts his cap on the counter, and by the time he has found his coins there is an espresso beside it. We have never discussed this. I believe that if I ever asked him what he wanted, he would have to move to another town.',
      'On foggy days the ferry waits, and so do its passengers, who come in all together and stand dripping between the tables. People who have shared a boat for ten years without a word learn each other’s names over the last cinnamon bun.',
      'Then the horn goes, twice, and the room empties like a bath. I find a glove, a newspaper, and half a sentence that somebody will finish tomorrow.',
    ],
    [
      'What is left at noon',
      'A baker’s day ends when other people begin to think about lunch. I count what is left, and it is never what I guessed. One loaf goes to the flower stall, and comes back on Friday as tulips.',
      'Last of all I feed the starter, which is older than the café and has outlived two ovens. Flour, water, a cloth. Then I lock the back door, and the key, for once, is warm.',
    ],
  ],
};

/**
 * Chosen when the world's language setting is 'sa', while the story itself says 'ar', the code
 * that ends up in the book. It has the same three chapters in the same order as the English story,
 * but shorter ones, with three, two and one paragraphs against four, three and two. Nothing pairs
 * the two texts paragraph by paragraph, since a book is built from one story alone, so either can
 * be edited without the other.
 */
export const arabic: Story = {
  language: 'ar',
  title: 'صباحات الميناء',
  author: 'مارا بيليني',
  chapters: [
    [
      'الرابعة فجرا',
      'مفتاح الباب الخلفي أبرد ما أملك. جرّبت أن أخبئه في قفازي، لكنه يعود دائما إلى حرارة البحر قبل أن أقطع الرصيف بدراجتي.',
      'في الداخل كان العجين يعمل طوال الليل من دوني. أرفع الأغطية واحدا واحدا كما تمرّ الممرضة على مرضاها. أربعون رغيفا، ولكل منها ليلة تختلف قليلا عن ليلة جاره.',
      'يحتاج الفرن خمسين دقيقة كي يستيقظ، ولا حيلة في ذلك. أجلس على صندوق الدقيق والأنوار مطفأة، وأصغي إلى حبال القوارب تدق صواريها كضيوف جاؤوا قبل الموعد.',
    ],
    [
      'عبّارة الصباح',
      'توماس لا يطلب شيئا. يضع قبعته على المنضدة، وحين يجد نقوده يكون الإسبريسو بجانبها. لم نتحدث في الأمر قط.',
      'في أيام الضباب تنتظر العبّارة وينتظر ركابها، فيدخلون معا ويتعارفون حول آخر كعكة قرفة. ثم يعلو البوق مرتين ويخلو المكان.',
    ],
    [
      'ما يبقى عند الظهر',
      'ينتهي يوم الخبّازة حين يبدأ الناس التفكير في الغداء. أطعم الخميرة، وهي أقدم من المقهى، ثم أقفل الباب الخلفي، والمفتاح دافئ هذه المرة.',
    ],
  ],
};
