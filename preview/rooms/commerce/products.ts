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
