/*
 * Keeps the reminders of each device and answers the requests to list, add, change, delete and
 * switch them. The list lives in the world's state under the device id, and the methods change
 * that list in place, so the next request sees the result. Requests name some fields differently
 * from the stored reminders, and `recordOf` translates them for both adding and changing.
 */
import type { Service } from '../../service/handlers';
import { stateOf, type World } from '../../world';

type Kept = Record<string, string | number | undefined>;

/** Each device starts with one reminder. */
const listOf = (world: World, deviceId = '') =>
  stateOf(world, `reminders ${deviceId}`, (): Kept[] => [
    {
      id: 1,
      title: 'Order the beans',
      phone: '5550100199',
      message: 'Two sacks of Harbour blend, please.',
      type: 'daily',
      day: 'monday,thursday,',
      time: '08:05',
      repeat: 1,
      status: 1,
    },
  ]);

/** What the service keeps of a request. Of a change it keeps no after date, which isn't sent. */
const recordOf = (request: Record<string, string>): Kept => {
  // Takes out the fields to be renamed and those not to be stored. Were `id` left in, a change
  // would replace the numeric id by the request's string.
  const { reminderDay, reminderMonth, reminderDate, reminderTime, appId, deviceId, id, ...fields } = request;
  return {
    ...fields,
    day: reminderDay,
    month: reminderMonth,
    date: reminderDate,
    time: reminderTime,
  };
};

/**
 * Compared as strings, since stored ids are numbers and requested ones are text.
 */
const withId = (list: Kept[], id?: string) => list.find((reminder) => String(reminder.id) === id);

export const reminderSoap: Service = {
  getAllReminderJson({ deviceId }, world) {
    const list = listOf(world, deviceId);
    // An empty list is answered with this text and not with `[]`.
    return list.length > 0 ? JSON.stringify(list) : 'No Record Found';
  },
  addReminderJson(fields, world) {
    const list = listOf(world, fields.deviceId);
    // One more than the last id, so 1, 2, 5 is followed by 6 and an empty list starts at 1. Adding
    // at the end keeps the last id the highest.
    list.push({ ...recordOf(fields), id: Number(list.at(-1)?.id ?? 0) + 1, status: 1 });
    return 'success';
  },
  updateReminderJson(fields, world) {
    // Keys that the request lacks arrive as undefined and clear the old value, such as the month.
    Object.assign(withId(listOf(world, fields.deviceId), fields.id) ?? {}, recordOf(fields));
    return 'success';
  },
  deleteReminderJson({ id, deviceId }, world) {
    const list = listOf(world, deviceId);
    const reminder = withId(list, id);
    // Without the check an unknown id would give index -1, and `splice` would remove the last
    // reminder.
    if (reminder) list.splice(list.indexOf(reminder), 1);
    return 'success';
  },
  updateStatusJson({ id, deviceId, status }, world) {
    const list = listOf(world, deviceId);
    // The status is kept as the string sent, while a new reminder has the number 1.
    Object.assign(withId(list, id) ?? {}, { status });
    return JSON.stringify(list);
  },
};
