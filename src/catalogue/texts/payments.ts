import type { Texts } from '../textColumns';

/** The words of the payment screen and of an order's result that no page section replaces. */
export const paymentTexts = {
  card_heading_pay: ['Credit Card Payment', 'الدفع ببطاقة الائتمان'],
  stripe_heading_pay: ['Payment through Stripe', 'الدفع عن طريق Stripe'],
  declined_heading_pay: ['Payment Fails/Declines', 'فشل الدفع أو تم رفضه'],
  declined_pay: ['The transaction has been declined, Please retry using a different card or payment method.', 'تم رفض العملية، يرجى المحاولة ببطاقة أخرى أو بطريقة دفع أخرى.'],
  under_way_pay: ['Your payment is still being processed. Please wait for its result.', 'ما زالت عملية الدفع قيد المعالجة. يرجى انتظار النتيجة.'],
  not_processed_pay: ['Your order could not be processed. Please try placing the order again.', 'تعذرت معالجة طلبك. يرجى محاولة إرسال الطلب مرة أخرى.'],
  charged_already_pay: ['Your payment has been received and will not be taken again.', 'تم استلام دفعتك ولن يتم خصمها مرة أخرى.'],
  earlier_order_pay: ['This is your earlier order, which you had already paid for. It goes to:', 'هذا طلبك السابق الذي دفعت ثمنه من قبل. وجهته:'],
  doubt_heading_pay: ['You may have paid already', 'ربما تكون قد دفعت بالفعل'],
  charge_unanswered_pay: ['No answer came. Your order has not been placed, but your card may have been charged. Please ask the store or your bank before you pay again.', 'لم يصل أي رد. لم يتم إرسال طلبك، ولكن ربما تم الخصم من بطاقتك. يرجى مراجعة المتجر أو البنك قبل الدفع مرة أخرى.'],
  may_pay_twice_pay: ['Your last payment got no answer and may have gone through. If you go on, you may pay twice. Please ask the store or your bank first.', 'لم يصل رد على دفعتك الأخيرة وربما تكون قد تمت. إذا تابعت فقد تدفع مرتين. يرجى مراجعة المتجر أو البنك أولا.'],
  reference_pay: ['Reference:', 'الرقم المرجعي:'],
  dont_pay_pay: ['Not now', 'ليس الآن'],
  pay_anyway_pay: ['Pay anyway', 'ادفع على أي حال'],
  may_have_arrived_pay: ['The store did not answer, so your order may have arrived all the same. Please ask the store before you order again.', 'لم يرد المتجر، لذا ربما يكون طلبك قد وصل. يرجى مراجعة المتجر قبل الطلب مرة أخرى.'],
  mail_follows_pay: ['You will receive an email, when your order is ready to be delivered', 'ستصلك رسالة بالبريد الإلكتروني عندما يصبح طلبك جاهزا للتوصيل'],
} as const satisfies Texts;
