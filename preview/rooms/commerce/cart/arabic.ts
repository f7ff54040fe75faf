/**
 * Maps the cart's English texts to Arabic by the exact text. 'Packaging' and 'Recycling levy' are
 * also tax names in the cart's service, so renaming one there needs the same change here.
 */
export const twins: Record<string, string> = {
  'Total to pay': 'المبلغ المستحق',
  'Home delivery': 'توصيل إلى المنزل',
  'Pick up myself': 'استلام من المقهى',
  'See our hours': 'ساعات عملنا',
  'Tip for the team': 'إكرامية للفريق',
  'Please choose one of our cafés': 'يرجى اختيار أحد فروعنا',
  'Your coupon has been applied': 'تم تطبيق القسيمة',
  'Continue to payment': 'المتابعة إلى الدفع',
  'Send it to another address': 'الشحن إلى عنوان آخر',
  'Beans and cups are waiting': 'البن والأكواب بانتظارك',
  Packaging: 'التغليف',
  'Recycling levy': 'رسم إعادة التدوير',
};
