/*
 * Serves the app's reviews from a list kept under the key 'reviews-soap' in the given world. Both
 * methods fetch that list with the same key and the same seed function, so a read shows what was
 * saved before it. Saving changes the array in place, which relies on stateOf handing back the
 * same array for the same world.
 */
import type { Service } from '../../service/handlers';
import { stateOf } from '../../world';

interface Review {
  name: string;
  emailId: string;
  comments: string;
  /**
   * A string such as '5', not a number. The spelling is the key in the JSON and in the submitted
   * fields, so it has to stay the same in all three places.
   */
  ratting: string;
  date: string;
}

/** The reviews of the app's users, the newest first. This owner approves each one at once. */
export const reviewsSoap: Service = {
  getReviewData: (_, world) => JSON.stringify(stateOf(world, 'reviews-soap', firstReviews)),
  saveReviewDetails({ name = '', emailId = '', comments = '', ratting = '' }, world) {
    // Cuts the ISO time after the seconds and puts a space for the T: 2024-05-11T09:42:00.000Z
    // becomes 2024-05-11 09:42:00, the form of the seeded dates. The time is in UTC.
    const date = new Date().toISOString().slice(0, 19).replace('T', ' ');
    // Adding at the front keeps the newest first without sorting. Fields that were not sent have
    // become empty strings by now.
    stateOf(world, 'reviews-soap', firstReviews).unshift({ name, emailId, comments, ratting, date });
    return 'success';
  },
};

/**
 * A function rather than a constant, so each call builds a new array and a review saved in one
 * world can't turn up in the seeds of another.
 */
const firstReviews = (): Review[] => [
  {
    name: 'Ines Okafor',
    emailId: 'ines@quorvel.example',
    comments: 'The sourdough is worth the walk up the hill. Come before ten, it sells out.',
    ratting: '5',
    date: '2024-05-11 09:42:00',
  },
  {
    name: 'Tomás Lindqvist',
    emailId: 'tomas@quorvel.example',
    comments: 'Lovely flat white, and they had a high chair ready before we asked.',
    ratting: '4',
    date: '2024-05-03 15:08:00',
  },
  {
    name: 'Yusuf',
    emailId: 'yusuf@quorvel.example',
    comments: 'Great cake, loud on Saturdays.',
    ratting: '4',
    date: '2024-04-27 11:30:00',
  },
];
