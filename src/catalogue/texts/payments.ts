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
  mail_follows_pay: ['You will receive an email, when your order is ready to be delivered', 'ستصلك رسالة بالبريد الإلكتروني عندما يصبح طلبك جاهزا للتوصيل'],
} as const satisfies Texts;
