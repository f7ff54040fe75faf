/*
 * Checks which times an appointment accepts, with and without opening hours. Each case of the
 * table opens the form, puts a schedule and a date in place and answers the time picker; the time
 * then either lands in its field or is refused with a message. The night rule is also tested
 * directly through `isInOpeningHours`. Schedule and `ApointDate` are shared state that outlives a
 * form, so the tests set them in a deliberate order.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { startPhone } from '../../../test/phone';
import { fieldValue } from '../../platform/elements';
import { getApointment } from '../appointment';
import { dateText } from '../fields/fieldPickers';
import { control } from '../fields/shownControls';
import { formState } from '../formState';
import { isInOpeningHours, useSchedule } from './weeklySchedule';

afterEach(() => void vi.useRealTimers());

/** A schedule with the same hours on all days; null for none. */
function schedule(hours: readonly [string, string] | null): void {
  // `join` writes undefined as nothing, so a missing schedule gives seven empty entries.
  const week = (entry: string | undefined) => Array(7).fill(entry).join();
  const settings = `<appointment><scheduleStatus>${hours ? 1 : 0}</scheduleStatus><appSched>${week('1')}</appSched>
<startAppoint>${week(hours?.[0])}</startAppoint><endAppoint>${week(hours?.[1])}</endAppoint></appointment>`;
  useSchedule(new DOMParser().parseFromString(settings, 'text/xml').documentElement);
}

const CURRENT = "Appointment can't set in current time";
const PAST = "Appointment can't set in past time";
const SLOT = 'Please choose another time slot or check our schedule.';
const SHOP = ['9-00-AM', '5-30-PM'] as const;
/**
 * Closing before opening means the next day: 1:00 AM is accepted through the night of the day
 * before, 2:01 AM is not.
 */
const NIGHT = ['6-00-PM', '2-00-AM'] as const;
/**
 * Closing falls on the following midnight. 11:59 PM fits, but 12:00 AM already belongs to the next
 * day, and a night has to reach past midnight to count there.
 */
const LATE = ['12-00-PM', '12-00-AM'] as const;

test.each([
  // The day's hours, the day (days from today), the present time, the picked one, and what comes of it
  [null, 1, '14:00', '00:05', '12:05 AM'],
  [null, 0, '12:30', '12:31', '12:31 PM'],
  [null, 0, '12:30', '12:30', CURRENT],
  [null, 0, '12:30', '00:45', PAST],
  [null, 0, '00:10', '12:00', '12:00 PM'],
  [null, 0, '09:59', '09:05', PAST],
  [SHOP, 1, '18:00', '09:00', '9:00 AM'],
  [SHOP, 1, '18:00', '17:30', '5:30 PM'],
  [['٩-٠٠-AM', '٥-٣٠-PM'], 1, '18:00', '17:30', '5:30 PM'],
  [SHOP, 1, '18:00', '08:59', SLOT],
  [SHOP, 1, '18:00', '17:31', SLOT],
  [SHOP, 0, '10:00', '10:00', '10:00 AM'],
  [SHOP, 0, '10:00', '09:59', SLOT],
  [LATE, 1, '10:00', '12:00', '12:00 PM'],
  [LATE, 1, '10:00', '23:59', '11:59 PM'],
  [LATE, 1, '10:00', '11:59', SLOT],
  [LATE, 1, '10:00', '00:00', SLOT],
  [['12-00-AM', '12-00-PM'], 1, '10:00', '00:00', '12:00 AM'],
  [['12-00-AM', '12-00-PM'], 1, '10:00', '12:01', SLOT],
  [NIGHT, 1, '10:00', '01:00', '1:00 AM'],
  [NIGHT, 0, '00:30', '01:00', '1:00 AM'],
  [NIGHT, 1, '10:00', '02:01', SLOT],
  [NIGHT, 1, '10:00', '17:59', SLOT],
  [['', ''], 1, '10:00', '12:00', SLOT],
] as const)('Open %s, day %i, now %s: %s is "%s"', async (hours, day, now, picked, outcome) => {
  const phone = startPhone({ definition: '<appointment indexval="0"/>' });
  // Faking `Date` alone leaves timers running. The extra 30 seconds show that the present is cut
  // to the minute: 12:30 picked at 12:30:30 is current, not past.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`2025-12-31T${now}:30`) });
  // What was picked in another form doesn't count while this one has a date.
  formState.ApointDate = dateText(new Date());
  getApointment(0);
  // This has to follow `getApointment`, which drops the schedule set before it.
  schedule(hours);
  // Day 32 of December rolls over to the first of January.
  control('txtDate')!.value = dateText(new Date(2025, 11, 31 + day));
  control('txtTime')?.click();
  await phone.pick(picked);
  const isTaken = / [AP]M$/.test(outcome);
  expect(fieldValue('txtTime')).toBe(isTaken ? outcome : '');
  expect(phone.dialogs()).toEqual(isTaken ? [] : [expect.stringContaining(outcome)]);
});

test('The night after a closed day is closed', () => {
  schedule(NIGHT);
  // Index 3 is Wednesday, here the last of December, whose night would cover 1:00 AM on the first.
  formState.appointOnOff[3] = '0';
  const atOne = (day: number) => isInOpeningHours(new Date(2026, 0, day, 1));
  // The first of January is a Thursday.
  expect([atOne(1), atOne(2)]).toEqual([false, true]);
});

test('Without any date the time is refused; leaving the picker keeps what was there', async () => {
  const phone = startPhone({ definition: '<appointment indexval="0"/>' });
  // Those of a form that was open before don't bind this page.
  schedule(SHOP);
  // An empty date field falls back on `ApointDate`, so both have to be empty for this refusal.
  formState.ApointDate = '';
  getApointment(0);
  control('txtTime')?.click();
  await phone.pick('10:00');
  expect(phone.dialogs()).toEqual([expect.stringContaining('Please select a date before time.')]);
  phone.press('OK');
  control('txtTime')!.value = '9:00 AM';
  control('txtTime')?.click();
  await phone.pick(null);
  expect([fieldValue('txtTime'), phone.dialogs()]).toEqual(['9:00 AM', []]);
  control('txtDate')!.value = '12/31/2099';
  control('txtTime')?.click();
  // The shop hours set above end at 5:30 PM, so accepting 8:00 PM proves that they no longer
  // apply.
  await phone.pick('20:00');
  expect([fieldValue('txtTime'), phone.dialogs()]).toEqual(['8:00 PM', []]);
});
