/** What the café sells: the menu in dollars, the shop in euros. Lists keep the order in which things stand here. */

export interface Category {
  id: string;
  name: string;
  /** The category that this one is a part of. */
  parent?: string;
  picture?: string;
}

export interface ProductOption {
  id: string;
  title: string;
  required?: boolean;
  /** Each choice with what it adds to the price, or takes off. */
  rows: [title: string, amount: number][];
}

export interface Product {
  id: string;
  category: string;
  name: string;
  price: string;
  /** Names in `pictures/demo`; the first is the main one. */
  pictures: string[];
  description: string;
  /** Per cent off. */
  offer?: number;
  featured?: boolean;
  options?: ProductOption[];
  /** The shop counts its stock; of the menu, 0 is sold out for today. */
  stock?: number;
  foodType?: 'Veg' | 'Non-Veg';
  weight?: string;
}

export interface Range {
  currency: string;
  categories: Category[];
  products: Product[];
}

export const pictureAddress = (name = ''): string => name && `images/demo/${name}.png`;

const size: ProductOption = {
  id: '71',
  title: 'Size',
  required: true,
  rows: [
    ['Regular', 0],
    ['Large', 1],
  ],
};
const milk: ProductOption = {
  id: '72',
  title: 'Milk',
  rows: [
    ['Whole milk', 0],
    ['Oat milk', 1],
  ],
};
const extra: ProductOption = {
  id: '73',
  title: 'On the side',
  rows: [
    ['Avocado', 2],
    ['Smoked salmon', 3.5],
  ],
};
const grind: ProductOption = {
  id: '81',
  title: 'Grind',
  required: true,
  rows: [
    ['Whole beans', 0],
    ['For filter', 0],
    ['For espresso', 0],
  ],
};
const bag: ProductOption = {
  id: '82',
  title: 'Bag',
  rows: [
    ['Small bag', 0],
    ['Double bag', 11],
  ],
};
const glaze: ProductOption = {
  id: '83',
  title: 'Glaze',
  required: true,
  rows: [
    ['Harbour blue', 0],
    ['Terracotta', 0],
    ['Second choice', -4],
  ],
};

export const menu: Range = {
  currency: 'USD',
  categories: [
    { id: '11', name: 'Coffee' },
    { id: '12', name: 'Breakfast' },
    { id: '13', name: 'Bakery' },
    { id: '14', name: 'Lunch' },
    { id: '15', name: 'Cold drinks' },
    { id: '131', name: 'Whole loaves', parent: '13', picture: 'sourdough' },
  ],
  products: [
    {
      id: '101',
      category: '11',
      name: 'Flat white',
      price: '4.20',
      pictures: ['flat-white'],
      featured: true,
      foodType: 'Veg',
      options: [size, milk],
      description: 'Two short shots of our Harbour Blend under a thin layer of silky milk.',
    },
    {
      id: '102',
      category: '11',
      name: 'Espresso',
      price: '2.80',
      pictures: ['goods/espresso'],
      foodType: 'Veg',
      description: 'Short and sweet with notes of cocoa and dried fig. Comes with a glass of water.',
    },
    {
      id: '103',
      category: '11',
      name: 'Filter of the day',
      price: '3.50',
      pictures: ['goods/filter-coffee'],
      offer: 20,
      foodType: 'Veg',
      options: [size],
      description: 'Brewed by hand from the beans that we roasted on Monday.',
    },
    {
      id: '104',
      category: '11',
      name: 'Hot chocolate',
      price: '4.50',
      pictures: ['goods/hot-chocolate'],
      foodType: 'Veg',
      options: [size, milk],
      description: 'Dark chocolate melted into hot milk with a spoon of whipped cream.',
    },
    {
      id: '111',
      category: '12',
      name: 'Harbour breakfast',
      price: '12.50',
      pictures: ['breakfast', 'sourdough'],
      featured: true,
      foodType: 'Non-Veg',
      options: [extra],
      description: 'Eggs from the farm on the hill with roast tomatoes and two slices of toasted sourdough.',
    },
    {
      id: '112',
      category: '12',
      name: 'Granola bowl',
      price: '7.00',
      pictures: ['goods/granola'],
      offer: 10,
      foodType: 'Veg',
      description: 'Oats baked with honey on thick yoghurt with berries of the season.',
    },
    {
      id: '113',
      category: '12',
      name: 'Avocado toast',
      price: '9.50',
      pictures: ['goods/avocado-toast'],
      foodType: 'Veg',
      description: 'Sliced avocado with radish and lemon on warm sourdough.',
    },
    {
      id: '121',
      category: '13',
      name: 'Butter croissant',
      price: '3.20',
      pictures: ['croissant'],
      featured: true,
      foodType: 'Veg',
      description: 'Folded over three days and baked every hour until noon.',
    },
    {
      id: '122',
      category: '13',
      name: 'Carrot cake',
      price: '4.80',
      pictures: ['carrot-cake'],
      offer: 25,
      foodType: 'Veg',
      description: 'A thick slice with walnuts and cream cheese frosting.',
    },
    {
      id: '123',
      category: '13',
      name: 'Cinnamon bun',
      price: '3.80',
      pictures: ['goods/cinnamon-bun'],
      stock: 0,
      foodType: 'Veg',
      description: 'Soft and sticky with a little cardamom. Fresh again tomorrow at eight.',
    },
    {
      id: '124',
      category: '131',
      name: 'Country sourdough',
      price: '6.50',
      pictures: ['sourdough'],
      foodType: 'Veg',
      description: 'Flour and water and salt and a night in the cold room.',
    },
    {
      id: '125',
      category: '131',
      name: 'Seeded baguette',
      price: '3.90',
      pictures: ['goods/baguette'],
      foodType: 'Veg',
      description: 'A crisp crust under sesame and poppy seeds.',
    },
    {
      id: '141',
      category: '14',
      name: 'Tomato soup',
      price: '7.50',
      pictures: ['goods/soup'],
      foodType: 'Veg',
      description: 'Roast tomatoes with basil and a swirl of cream. Bread is on the house.',
    },
    {
      id: '142',
      category: '14',
      name: 'Salmon bagel',
      price: '10.00',
      pictures: ['goods/bagel'],
      featured: true,
      foodType: 'Non-Veg',
      description: 'Salmon from the smokehouse next door with cream cheese and dill.',
    },
    {
      id: '151',
      category: '15',
      name: 'Peach iced tea',
      price: '3.90',
      pictures: ['iced-tea'],
      foodType: 'Veg',
      options: [size],
      description: 'Black tea steeped overnight with ripe peaches.',
    },
    {
      id: '152',
      category: '15',
      name: 'Mint lemonade',
      price: '3.60',
      pictures: ['goods/lemonade'],
      foodType: 'Veg',
      description: 'Pressed lemons with mint from our window boxes.',
    },
  ],
};

export const shop: Range = {
  currency: 'EUR',
  categories: [
    { id: '21', name: 'Beans' },
    { id: '22', name: 'Cups' },
    { id: '23', name: 'Brewing' },
    { id: '24', name: 'Gifts' },
    { id: '211', name: 'All our roasts', parent: '21', picture: 'goods/roasts' },
    { id: '2111', name: 'Blends', parent: '211' },
    { id: '2112', name: 'Single farms', parent: '211' },
  ],
  products: [
    {
      id: '201',
      category: '2111',
      name: 'Harbour Blend',
      price: '12.50',
      pictures: ['goods/beans-harbour', 'goods/roasts', 'flat-white'],
      stock: 40,
      weight: 'Net weight 250 g',
      featured: true,
      options: [grind, bag],
      description:
        'The coffee that we pour all day. Beans from Brazil give it body and a taste of cocoa while a washed lot from Colombia adds the sweetness of dried fig. We roast it every Monday in the old net loft behind the café and send it out within the week.',
    },
    {
      id: '202',
      category: '2111',
      name: 'Night Watch Decaf',
      price: '13.00',
      pictures: ['goods/beans-night'],
      stock: 12,
      weight: 'Net weight 250 g',
      offer: 15,
      description: 'All the comfort and none of the caffeine. Tastes of toffee and toasted almond.',
    },
    {
      id: '203',
      category: '2112',
      name: 'Ethiopia Guji',
      price: '16.00',
      pictures: ['goods/beans-guji'],
      stock: 3,
      weight: 'Net weight 250 g',
      featured: true,
      description: 'A light roast that smells of jasmine and tastes of peach. Best as a filter coffee.',
    },
    {
      id: '204',
      category: '2112',
      name: 'Kenya Nyeri',
      price: '17.50',
      pictures: ['goods/beans-nyeri'],
      stock: 0,
      weight: 'Net weight 250 g',
      description: 'Bright as blackcurrant. The new harvest is on its way.',
    },
    {
      id: '211',
      category: '22',
      name: 'Stoneware mug',
      price: '18.00',
      pictures: ['goods/mug-blue', 'goods/mug-clay'],
      stock: 15,
      featured: true,
      options: [glaze],
      description: 'Thrown by hand in the pottery across the quay. Safe in the dishwasher.',
    },
    {
      id: '212',
      category: '22',
      name: 'Espresso cup',
      price: '11.00',
      pictures: ['goods/espresso'],
      stock: 24,
      offer: 10,
      description: 'The thick little cup from our bar with its saucer.',
    },
    {
      id: '213',
      category: '22',
      name: 'Travel cup',
      price: '22.00',
      pictures: ['goods/travel-cup'],
      stock: 9,
      description: 'Keeps a coffee hot for the whole ferry ride and never drips.',
    },
    {
      id: '221',
      category: '23',
      name: 'Pour-over set',
      price: '34.00',
      pictures: ['goods/filter-coffee'],
      stock: 6,
      offer: 20,
      description: 'A ceramic cone on a glass jug with forty paper filters.',
    },
    {
      id: '222',
      category: '23',
      name: 'Stovetop pot',
      price: '29.00',
      pictures: ['goods/stovetop-pot'],
      stock: 8,
      description: 'Three small cups of strong coffee in five minutes.',
    },
    {
      id: '231',
      category: '24',
      name: 'Breakfast box',
      price: '39.00',
      pictures: ['goods/gift-box'],
      stock: 10,
      featured: true,
      description: 'A bag of beans with a mug and a jar of our marmalade. We write the card for you.',
    },
    {
      id: '232',
      category: '24',
      name: 'Canvas bag',
      price: '14.00',
      pictures: ['goods/canvas-bag'],
      stock: 30,
      description: 'Sewn from sailcloth and large enough for two loaves.',
    },
    {
      id: '233',
      category: '24',
      name: 'Orange marmalade',
      price: '6.50',
      pictures: ['goods/marmalade'],
      stock: 18,
      weight: 'Net weight 250 g',
      description: 'Bitter oranges cut by hand and cooked in a copper pan.',
    },
  ],
};
