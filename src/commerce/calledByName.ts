/** Operations that are called by name before they have landed. Whoever builds one takes its line away. */
export {};

declare module '../platform/operations' {
  interface Operations {
    // Frame and catalogue
    resetFoodHeader: (level?: number) => void;
    categoriesListView: () => void;
    openDetailPage: (id: string) => void;
    closeFoodMenu: () => void;
    ecomCategories: () => void;
    openEcomDetailPage: (productId: string | number) => void;
    goToHomePage: () => void;
    goHomeEcom: () => void;
    goBackFromOrderPageFood: () => void;
    goBackFromOrderPageEcom: () => void;
  }
}
