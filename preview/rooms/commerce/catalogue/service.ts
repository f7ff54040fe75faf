/*
 * Answers the catalogue calls of food ordering and of the shop, each from its own range. A method
 * filters the range by category, keyword or id, has the matches turned into records and wraps them
 * in one document. Categories form a tree through their parent, and a product hangs on one of them
 * by its category; some answers take one level of that tree, others everything below a point. The
 * ranges are only read, and a customer matters only to the shop's product detail, which looks into
 * his wishlist.
 */
import { inArabic } from '../../../arabicDemo';
import { demoPicture } from '../../../demoPicture';
import type { Service } from '../../../service/handlers';
import { documentOf, record } from '../../../service/xml';
import { profileOf } from '../customer/customers';
import { menu } from '../menuRange';
import type { Product, Range } from '../products';
import { shop } from '../shopRange';
import { categoryRecord, detailRecord, productRecord } from './documents';

/** Without a parent, the categories at the top. */
const categoriesOf = (range: Range, parent?: string) =>
  range.categories.filter((one) => one.parent === parent);

/**
 * Takes only the products directly in the category, not those of its subcategories.
 */
const productsOf = (range: Range, category?: string) =>
  range.products.filter((one) => one.category === category);

/**
 * Walks the tree depth first: a category's own products, then those of each subcategory in turn.
 * This needs a tree without loops, since a category below itself would recurse without end.
 */
const productsBelow = (range: Range, category?: string): Product[] => [
  ...productsOf(range, category),
  ...categoriesOf(range, category).flatMap(({ id }) => productsBelow(range, id)),
];

/**
 * A missing or blank keyword finds every product, because any text includes the empty one.
 */
const found = (range: Range, keyword = ''): Product[] =>
  range.products.filter(({ name, description }) => {
    // The texts are searched together with what inArabic makes of them, so a keyword can match in
    // either language.
    const texts = `"${name}" "${description}"`;
    return (texts + inArabic(texts)).toLowerCase().includes(keyword.trim().toLowerCase());
  });

/**
 * Keeps the order of the range, as do the other filters here.
 */
const featured = (range: Range) => range.products.filter((product) => product.featured);
/**
 * The same test sets the offered flag of a record, so a product in this list carries a 1 there.
 */
const offered = (range: Range) => range.products.filter((product) => product.offer);

/**
 * Takes the tag first and returns a function of the product, ready to hand to map.
 */
const dish = (tag: string) => (product: Product) => productRecord(tag, 'foodSelection', menu, product);

/**
 * Each method gets the request's fields first and the world second. The lists share one set of
 * fields and differ in their tag and in which dishes they pick.
 */
const food: Service = {
  getFeaturedProductXml: (_, world) => documentOf(world, featured(menu).map(dish('product'))),
  offeredProductList: (_, world) => documentOf(world, offered(menu).map(dish('productDetail'))),
  foodSearchXml: ({ search }, world) => documentOf(world, found(menu, search).map(dish('product'))),
  generateFoodCategoryXml: (_, world) =>
    documentOf(
      world,
      categoriesOf(menu).map((category) => categoryRecord(category, false)),
    ),
  // Gives one level of the tree: the subcategories and the dishes directly in the parent. Dishes
  // further down appear once their own category is asked for.
  foodSubCategoryProductNewXml({ parentId }, world) {
    const parts = categoriesOf(menu, parentId).map(({ id, name, picture }) =>
      record('subCategoryDetail', { id, name, image: demoPicture(picture) }),
    );
    const products = productsOf(menu, parentId).map((product) =>
      productRecord('productDetail', 'foodCategory', menu, product),
    );
    return documentOf(world, [
      record('appData', {}, record('subCategoryList', {}, ...parts), record('productList', {}, ...products)),
    ]);
  },
  // Filters by id where a single dish is expected, so an unknown id gives a document without
  // products and needs no case of its own.
  foodproductDetailXml: ({ id }, world) =>
    documentOf(
      world,
      menu.products
        .filter((product) => product.id === id)
        .map((product) =>
          detailRecord('food', menu, product, {
            foodType: product.foodType ?? '',
            backorder: '0',
          }),
        ),
    ),
};

/**
 * Popularity puts featured products before the others and leaves each group as it was. Prices are
 * compared as numbers, because as text "12.50" would come before "4.80".
 */
const SORT_ORDERS: Record<string, (a: Product, b: Product) => number> = {
  popularity: (a, b) => Number(b.featured ?? false) - Number(a.featured ?? false),
  pricehightolow: (a, b) => Number(b.price) - Number(a.price),
  pricelowtohigh: (a, b) => Number(a.price) - Number(b.price),
};

/**
 * The shop's counterpart of dish, with the list chosen per call. Its type is read off
 * productRecord, as the list names aren't exported.
 */
const article = (tag: string, list: Parameters<typeof productRecord>[1]) => (product: Product) =>
  productRecord(tag, list, shop, product);

const goods: Service = {
  getFeaturedProductXml: (_, world) =>
    documentOf(world, featured(shop).map(article('product', 'shopFeatured'))),
  offeredProductList: (_, world) =>
    documentOf(world, offered(shop).map(article('productDetail', 'shopOffers'))),
  ecommSearchXml: ({ search }, world) =>
    documentOf(world, found(shop, search).map(article('product', 'shopSearch'))),
  // Only a parent made of digits is looked up. Anything else, such as an empty or missing one,
  // gives the top categories.
  generateCategoryXml: ({ parentId = '' }, world) =>
    documentOf(
      world,
      categoriesOf(shop, /^\d+$/.test(parentId) ? parentId : undefined).map((category) =>
        categoryRecord(category, true),
      ),
    ),
  // Includes the products of all subcategories, unlike the food call, which stops at one level.
  listOfCategoryProductXml: ({ catId }, world) =>
    documentOf(world, productsBelow(shop, catId).map(article('product', 'shopPane'))),
  // Groups the products by subcategory, each group holding everything below it.
  ecommSubCategoryProductXml({ parentId, sortby = '' }, world) {
    // An unknown order compares all as equal, and as sorting is stable, the order of the range
    // stays.
    const order = SORT_ORDERS[sortby] ?? (() => 0);
    // Sorting in place leaves the range alone, since productsBelow builds a new array. The groups
    // are then ordered by their first products: from low to high, a group starting at 12.50 goes
    // before one starting at 18.00. The products must therefore be sorted before the groups.
    const parts = categoriesOf(shop, parentId)
      .map(({ id, name }) => ({ name, products: productsBelow(shop, id).sort(order) }))
      .sort(({ products: [a] }, { products: [b] }) => (a && b ? order(a, b) : 0));
    return documentOf(
      world,
      parts.map(({ name, products }) =>
        record('subcategory', { subcatName: name }, ...products.map(article('product', 'shopCategory'))),
      ),
    );
  },
  // The wishlist flag depends on who asks, so the same product can give different documents.
  productDetailXml: ({ id = '', emailId }, world) =>
    documentOf(
      world,
      shop.products
        .filter((product) => product.id === id)
        .map((product) =>
          detailRecord('shop', shop, product, {
            weight_value: product.weight ?? '',
            wishlist: profileOf(world, emailId).wishlist.includes(id) ? '1' : '0',
          }),
        ),
    ),
};

/**
 * The keys are the names of the two services; the customers' methods are exported under the same
 * ones.
 */
export const services = { 'food-soap': food, 'ecomm-soap': goods };

/**
 * Answers any country lookup with Ireland, the country of the demo address too.
 */
export const paths = { 'country/json': () => JSON.stringify({ countryCode: 'IE' }) };
