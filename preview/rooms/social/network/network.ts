/** What the stand-in service keeps of the social network. Its members are the app's users and a few regulars. */

import { demoPicture } from '../../../demoPicture';
import { stateOf, type World } from '../../../world';
import { accountsOf } from '../../accounts/users';
import { COMMENTS, PEOPLE, POSTS } from './content';

export interface Member {
  id: string;
  name: string;
  email: string;
  avatar: string;
  gender: string;
  birthdate: string;
  /**
   * A position in COUNTRIES counted from 1, as a string; '0' stands for none.
   */
  country: string;
  phone: string;
  about_me: string;
  settings: Record<string, string>;
}

export interface Post {
  id: number;
  author: string;
  message: string;
  type: 'status' | 'image' | 'video';
  /** Without a leading "/". */
  file: string;
  kluster?: number;
  addedon: string;
}

/** `to` is a member for a follow and a subscription, else a post. */
export interface Deed {
  id: number;
  type: 'follow' | 'subscribe' | 'like' | 'comment' | 'post';
  from: string;
  to: string;
  message: string;
  addedon: string;
}

export class Network {
  readonly members: Member[] = [];
  posts: Post[] = [];
  /** The newest first, as the posts. */
  deeds: Deed[] = [];
  /**
   * Posts and deeds draw from this one counter, so no post shares an id with a deed. The first
   * post gets 1 and the deed that records it gets 2.
   */
  private lastId = 0;

  /**
   * The order matters: members come first because posts need their ids, and comments come last
   * because they need both.
   */
  constructor() {
    const ids = PEOPLE.map(([[name], gender, country, [about_me]], n) => {
      // The first two get 1001 and 1002, the ids under which networkOf finds the demo users'
      // accounts; the regulars get 502 to 506.
      const id = String(n < 2 ? 1001 + n : 500 + n);
      const avatar = n < 5 ? `/images/demo/person-${[1, 4, 3, 2, 5][n]}.png` : '';
      return this.join({
        id,
        name,
        avatar,
        gender,
        country: String(country),
        about_me,
        birthdate: '1988-04-17',
      }).id;
    });
    const posts = POSTS.map(([author, kluster, [message], picture], n) => {
      // Turns the list of members so that the author comes first. For author 2 it runs 504 in
      // place of a fixed start: 502, 503, 504, 505, 506, 1001, 1002, and the fans are picked from
      // those after the author.
      const [from = '', ...others] = [...ids.slice(author), ...ids.slice(0, author)];
      const date = day(POSTS.length - n);
      const file = demoPicture(picture);
      const post = this.publish(
        { author: from, message, kluster, file, type: file ? 'image' : 'status' },
        date,
      );
      // The number of likes is n % 4: post 3 gets three, post 4 gets none.
      for (const fan of others.slice(1, 1 + (n % 4))) this.note('like', fan, post, '', date);
      if (n > 1 && n < 7) this.note(n % 2 ? 'follow' : 'subscribe', from, others[2] ?? '', '', date);
      return post;
    });
    for (const [post, author, [message]] of COMMENTS)
      this.note('comment', ids[author] ?? '', posts[post] ?? '', message, day(1));
  }

  /**
   * The facts are spread last, so they win over the blanks and the default settings.
   */
  join(facts: Partial<Member> & { id: string; name: string }): Member {
    const blank = { email: '', avatar: '', gender: '', birthdate: '', country: '0', phone: '', about_me: '' };
    const member = { ...blank, settings: { ntf_comment: '0', mail_them_when_follow: '1' }, ...facts };
    this.members.push(member);
    return member;
  }

  member = (id = ''): Member | undefined => this.members.find((member) => member.id === id);
  post = (id = ''): Post | undefined => this.posts.find((post) => String(post.id) === id);

  /** The id of the new post. */
  publish(post: Omit<Post, 'id' | 'addedon'>, addedon = day(0)): string {
    const id = ++this.lastId;
    this.posts.unshift({ ...post, id, addedon });
    // Each post also leaves a deed that points to it.
    this.note('post', post.author, String(id), '', addedon);
    return String(id);
  }

  note(type: Deed['type'], from: string, to: string, message = '', addedon = day(0)): void {
    this.deeds.unshift({ id: ++this.lastId, type, from, to, message, addedon });
  }

  /**
   * A side left out matches everything, but an empty text matches only an empty one. Ids are
   * compared as strings, so to may be a number.
   */
  find(type: Deed['type'], { from, to }: { from?: string; to?: string | number }): Deed[] {
    const fits = (deed: Deed) => (from ?? deed.from) === deed.from && String(to ?? deed.to) === deed.to;
    return this.deeds.filter((deed) => deed.type === type && fits(deed));
  }

  /** 1 or 0, as the replies say it. */
  holds = (type: Deed['type'], from = '', to: string | number = ''): number =>
    this.find(type, { from, to }).length;

  /** Whether it holds now. */
  toggle(type: Deed['type'], from = '', to = ''): boolean {
    const [before] = this.find(type, { from, to });
    // Makes a new array, so a list of deeds taken earlier does not change.
    if (before) this.deeds = this.deeds.filter((deed) => deed !== before);
    else this.note(type, from, to);
    return !before;
  }
}

/**
 * The date in UTC, as 2024-05-01.
 */
const day = (ago: number): string => new Date(Date.now() - ago * 86_400_000).toISOString().slice(0, 10);

/**
 * Goes through the accounts on every call, so a user who registers later becomes a member on the
 * next one. Email and phone are filled in only while the email is empty, which leaves later
 * changes to a member alone.
 */
export function networkOf(world: World): Network {
  const network = stateOf(world, 'social network', () => new Network());
  for (const { id, name, email, phone } of accountsOf(world)) {
    const member = network.member(id) ?? network.join({ id, name });
    if (member.email === '') Object.assign(member, { email, phone });
  }
  return network;
}
