/** The page of a list of posts, as the service sends it. */
export interface PostPage<Post> {
  posts: Post[];
  /** How many pages the whole list has now. */
  pages: number;
}

/**
 * The pages of the list that is on the screen. Each post stands there once, though posts move from page to page while it
 * is read: those of others push the rest down, and a deletion pulls it up.
 */
export class PostPages<Post extends { id: string }> {
  /** The last page that is on the screen. */
  page = 1;
  readonly #size: number;
  readonly #shown = new Set<string>();
  #pages: number;
  #deleted = 0;

  constructor(
    first: PostPage<Post>,
    private readonly load: (page: number) => Promise<PostPage<Post>>,
  ) {
    this.#size = Math.max(first.posts.length, 1);
    this.#pages = first.pages;
    for (const { id } of first.posts) this.#shown.add(id);
  }

  get hasMore(): boolean {
    return this.#pages > this.page;
  }

  /** For a post that was taken off the screen, and doesn't come back. */
  drop(id: string): void {
    this.#shown.add(id);
    this.#deleted++;
  }

  /** The posts below those on the screen. Should a reply be lost, the same ones are asked for again. */
  async next(): Promise<Post[]> {
    const deleted = this.#deleted;
    // What has moved up stands at the end of a page that was read already.
    let page = Math.max(0, this.page - Math.ceil(deleted / this.#size));
    let pages: number;
    const read: Post[] = [];
    do {
      page++;
      const reply = await this.load(page);
      // What stands above a post that is on the screen is newer than the list.
      const known = reply.posts.map(({ id }) => this.#shown.has(id)).lastIndexOf(true);
      read.push(...reply.posts.slice(known + 1));
      pages = reply.pages;
    } while (page < pages && (page <= this.page || read.length === 0));
    [this.page, this.#pages] = [Math.max(page, this.page), pages];
    this.#deleted -= deleted;
    const posts = read.filter(({ id }) => !this.#shown.has(id));
    for (const { id } of posts) this.#shown.add(id);
    return posts;
  }
}
