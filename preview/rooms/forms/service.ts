/*
 * Ties the form builder's methods and its payment notice to service names and a path.
 */
import { formBuilderSoap, paymentNotice } from './form-builder-soap';

export const services = {
  'form-builder-soap': formBuilderSoap,
  soap: { sendSubQuoteMailTemplate: () => '' },
};

export const paths = { 'paypalmobile/notify-form-builder/appId/4711': paymentNotice };
