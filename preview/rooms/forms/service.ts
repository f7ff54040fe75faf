import { formBuilderSoap, paymentNotice } from './form-builder-soap';

export const services = {
  'form-builder-soap': formBuilderSoap,
  soap: { sendSubQuoteMailTemplate: () => 'success' },
};

export const paths = { 'paypalmobile/notify-form-builder/appId/4711': paymentNotice };
