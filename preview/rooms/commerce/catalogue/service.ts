import { inArabic } from '../../../arabicDemo';
import { demoPicture } from '../../../demoPicture';
import type { Service } from '../../../service/handlers';
import { documentOf, record } from '../../../service/xml';
import { profileOf } from '../customer/customers';
import { menu } from '../menuRange';
import type { Product, Range } from '../products';
import { shop } from '../shopRange';
import { categoryRecord, detailRecord, productFields } from './documents';

/** Without a parent, the categories at the top. */
const categoriesOf = (range: Range, parent?: string) =>
  range.categories.filter((one) => one.parent === parent);

const productsOf = (range: Range, category?: string) =>
  range.products.filter((one) => one.category === category);

const productsBelow = (range: Range, category?: string): Product[] => [
  ...productsOf(range, category),
  ...categoriesOf(range, category).flatMap(({ id }) => productsBelow(range, id)),
];

const records = (range: Range, tag: string, products: Product[]) =>
  products.map((product) => record(tag, productFields(range, product)));

/** What both services answer alike; only the search has a name of its own in each. */
const lists = (range: Range, searchMethod: string): Service => ({
  getFeaturedProductXml: (_, world) =>
    documentOf(
      world,
      records(
        range,
        'product',
        range.products.filter((product) => product.featured),
      ),
    ),
  offeredProductList: (_, world) =>
    documentOf(
      world,
      records(
        range,
        'productDetail',
        range.products.filter((product) => product.offer),
      ),
    ),
  [searchMethod]({ search = '' }, world) {
    const found = range.products.filter(({ name, description }) => {
      const texts = `"${name}" "${description}"`;
      return (texts + inArabic(texts)).toLowerCase().includes(search.trim().toLowerCase());
    });
    return documentOf(world, records(range, 'product', found));
  },
});

const food: Service = {
  ...lists(menu, 'foodSearchXml'),
  generateFoodCategoryXml: (_, world) => documentOf(world, categoriesOf(menu).map(categoryRecord)),
  foodSubCategoryProductNewXml({ parentId }, world) {
    const parts = categoriesOf(menu, parentId).map(({ id, name, picture }) =>
      record('subCategoryDetail', { id, name, image: demoPicture(picture) }),
    );
    const products = records(menu, 'productDetail', productsOf(menu, parentId));
    return documentOf(world, [
      record('appData', {}, record('subCategoryList', {}, ...parts), record('productList', {}, ...products)),
    ]);
  },
  foodproductDetailXml: ({ id }, world) =>
    documentOf(
      world,
      menu.products
        .filter((product) => product.id === id)
        .map((product) =>
          detailRecord(menu, product, 'productImageMlt', {
            foodType: product.foodType ?? '',
            backorder: '0',
          }),
        ),
    ),
};

const SORT_ORDERS: Record<string, (a: Product, b: Product) => number> = {
  popularity: (a, b) => Number(b.featured ?? false) - Number(a.featured ?? false),
  pricehightolow: (a, b) => Number(b.price) - Number(a.price),
  pricelowtohigh: (a, b) => Number(a.price) - Number(b.price),
};

const goods: Service = {
  ...lists(shop, 'ecommSearchXml'),
  generateCategoryXml: ({ parentId = '' }, world) =>
    documentOf(world, categoriesOf(shop, /^\d+$/.test(parentId) ? parentId : undefined).map(categoryRecord)),
  listOfCategoryProductXml: ({ catId }, world) =>
    documentOf(world, records(shop, 'product', productsBelow(shop, catId))),
  ecommSubCategoryProductXml({ parentId, sortby = '' }, world) {
    const order = SORT_ORDERS[sortby] ?? (() => 0);
    const parts = categoriesOf(shop, parentId)
      .map(({ id, name }) => ({ name, products: productsBelow(shop, id).sort(order) }))
      .sort(({ products: [a] }, { products: [b] }) => (a && b ? order(a, b) : 0));
    return documentOf(
      world,
      parts.map(({ name, products }) =>
        record('subcategory', { subcatName: name }, ...products.map(listedRecord)),
      ),
    );
  },
  productDetailXml: ({ id = '', emailId }, world) =>
    documentOf(
      world,
      shop.products
        .filter((product) => product.id === id)
        .map((product) =>
          detailRecord(shop, product, 'productImage', {
            weight_value: product.weight ?? '',
            wishlist: profileOf(world, emailId).wishlist.includes(id) ? '1' : '0',
          }),
        ),
    ),
};

function listedRecord(product: Product): string {
  const { productId, productName, ...fields } = productFields(shop, product);
  return record('product', { id: productId, ptitle: productName, status: 1, ...fields });
}

export const services = { 'food-soap': food, 'ecomm-soap': goods };

export const paths = { 'country/json': () => JSON.stringify({ countryCode: 'IE' }) };
