declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The read articles of this run: ids, joined by commas. */
    nusk1: string;
    /** The bookmarked articles, in the same form. */
    bookmark_store: string;
    /** The reply from which the bookmark list was drawn last. */
    bookmark_xml: string;
    /** The heading of the article whose comments were opened last. */
    news_heading: string;
    /** The last keyword. */
    txt_val: string;
    /** The address of the feed that the pager opens. */
    xml_rss: string;
    /** What has asked for the sign-in. */
    login_redirect: 'setting' | 'comment';
    /** The article whose comments the paper's own sign-in returns to. */
    data: string;

    // Only written: the page's id (twice), the push address, the pager's category, and copies of the drawer.
    nusk: string;
    news_page_id: string;
    UUID: string;
    idnews: string;
    slider: string;
    catItemsList: string;
    setting_icon: string;
    search_icon: string;
  }
  interface SessionKeys {
    /** "yes" for a paper made of feeds, which can't be searched. */
    rss_search_hide: string;
    indexValue: string;
    AppPageName: string;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** The phone's push address. */
    getGCMId(): string;
    getUniqueDeviceId(): string;
  }
}

export const freshPaper = () => ({
  /** The open page's id at the service. */
  pageId: '',
  /** The page that a list begins with. */
  page: 1,
  /** Comments are shown; articles can be shared; comments need no approval. */
  commList: true,
  shareList: true,
  commAprroved: true,
  readUnread: [] as string[],
  /** "true" from the opening of a pager until the list below it has been recoloured. */
  check_read: '',
  homeCategoryNews_array: [] as { id: string; name: string }[],
  /** Names and ids of the categories that alerts can be had for. */
  catItemsListArray: [] as string[],
  checkedArray: [] as string[],
  /** Every list builds the drawer anew, and fills it from this until its own request is answered. */
  lastCategories: null as { pageId: string; reply: string } | null,
});

/** Lives as long as the app runs. */
export const paper = freshPaper();
