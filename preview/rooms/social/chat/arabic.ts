/**
 * Pairs the chat's English texts with Arabic ones. The last three keys repeat the opening talk in
 * service.ts word for word, so the two must change together.
 */
export const twins: Record<string, string> = {
  'Café chat': 'دردشة المقهى',
  'The long table': 'الطاولة الطويلة',
  'Home bakers': 'خبّازو البيوت',
  'Morning swimmers': 'سبّاحو الصباح',
  'Message the counter': 'راسل المنضدة',
  'Ask us now': 'اسألنا الآن',
  'Is the table by the window free this morning?': 'هل الطاولة عند النافذة شاغرة هذا الصباح؟',
  'It is now. The cardamom buns are just out of the oven.': 'هي شاغرة الآن. وكعك الهيل خرج للتو من الفرن.',
  'Keep two for me. The ferry is ten minutes late!': 'احتفظوا لي باثنتين. العبّارة متأخرة عشر دقائق!',
};
