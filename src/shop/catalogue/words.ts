import { text } from '../../catalogue/quorvel_language';

/** In place of a list of offers or featured products: a heading in two parts, and a line. */
export type EmptyWords = [start: string, end: string, hint: string];

/** The catalogue's texts by their place. An older script words them otherwise. */
export const catalogueWords = {
  emptySearch: () => text.empty_search_mcom,
  firstOrder: () => text.popularity_mcom,
  emptyCategory: () => text.there_is_no_product_added_mcom,
  quantity: () => `${text.qty_mcom} : `,
  soldOut: (): [title: string, message: string] => [text.sorry_mcom, text.out_of_stock_mcom],
  noOffers: (): EmptyWords => [
    `${text.products_mcom} `,
    `${text.empty_mcom}!`,
    text.there_is_no_offered_product_mcom,
  ],
  noFeatured: (): EmptyWords => [
    text.products_mcom,
    `${text.empty_mcom} !`,
    text.there_is_no_featured_products_mcom,
  ],
};
