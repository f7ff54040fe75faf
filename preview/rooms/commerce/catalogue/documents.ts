import { demoPicture } from '../../../demoPicture';
import { record } from '../../../service/xml';
import type { Category, Product, ProductOption, Range } from '../products';

export const categoryRecord = ({ id, name, picture }: Category): string =>
  record('category', { categoryId: id, categoryName: name, categoryImage: demoPicture(picture) });

export const productFields = (range: Range, product: Product) => ({
  productId: product.id,
  productName: product.name,
  productImage: demoPicture(product.pictures[0]),
  currency: range.currency,
  price: product.price,
  offered: product.offer ? 1 : 0,
  offeredDiscount: product.offer ?? 0,
  quantity: product.stock ?? 100,
  customOption: product.options?.length ?? 0,
  availablefororder: product.stock === 0 ? 0 : 1,
  showUnavailableProducts: 1,
  description: product.description,
});

/** A product with its pictures and options. The two services name a picture's address differently. */
export function detailRecord(
  range: Range,
  product: Product,
  pictureField: string,
  own: Record<string, string>,
): string {
  const pictures = product.pictures.map((name, position) =>
    record('option', {
      // The older food script reads a dish's pictures under the shop's name.
      productImage: demoPicture(name),
      [pictureField]: demoPicture(name),
      type: 'image',
      mainImage: position === 0 ? 1 : 0,
    }),
  );
  const catName = range.categories.find(({ id }) => id === product.category)?.name ?? '';
  return record(
    'product',
    { ...productFields(range, product), catName, ...own },
    record('productImages', {}, ...(pictures.length > 1 ? pictures : [])),
    record('customoptions', {}, ...(product.options ?? []).map(optionRecord)),
  );
}

function optionRecord({ id, title, required, rows }: ProductOption, position: number): string {
  const choices = rows.map(([row_title, amount]) => ({
    row_title,
    row_price: Math.abs(amount).toFixed(2),
    row_pricetype: amount < 0 ? 'm' : 'p',
  }));
  return record('option', {
    option_id: id,
    option_title: title,
    option_req: required ? 1 : 0,
    option_sort: position,
    option_row: JSON.stringify(choices),
  });
}
