import { expect, test } from 'vitest';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { until } from '../../../test/phone';
import {
  alerted,
  back,
  draws,
  enter,
  enterSignedIn,
  hostCalls,
  LISTINGS,
  opens,
  pass,
  press,
  record,
  reply,
  sent,
  shown,
  startDirectory,
  textsOf,
  xml,
} from '../../../test/rooms/directory';
import { isBusy, level, type } from '../../../test/screens';
import { byId, fieldValue } from '../../platform/elements';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { LONGEST_POST } from '../../shell/host/hostAnswers';

const UPLOAD = 'uploadMultipleFilesDirectory';

async function openForm() {
  const phone = startDirectory();
  await enterSignedIn();
  persistent.set('lat', '1.5');
  await draws(() => call('getDirectoryCatIdForListingAddUpdate', 0));
  type({ hedingSL: 'Ropes ', summarySL: 'Short', bodySL: 'Long', addSL: 'Dock' });
  return phone;
}

function chooseCategory(id: string) {
  type({ dir_catid: id });
  return call('dirCatIdChange');
}

function pick(slot: number, path: string): void {
  call('selectPhotoDir', slot);
  document.querySelector('dialog.native-dialog')?.remove();
  call('librarySuccessDir', path);
}

test('A new listing goes to the host once, with its rows and pictures, and leaves an empty form', async () => {
  const phone = await openForm();
  press('addListingClick');
  expect(await alerted(phone)).toContain('Please select your category');
  await chooseCategory('1');
  type({ dir_Subcatid: '11' });
  call('dirSubCatIdChange');
  press('addMoreClickField');
  press('addMoreClickField');
  type({ urlData0: 'http://a.ie', urlData1: 'wrong', urlData2: 'http://c.ie', callData0: '555' });
  press('deleteField');
  for (const slot of [1, 2]) {
    press('addMoreClick');
    pick(slot, `file:///${slot}.jpg`);
  }
  press('removeImageData', 1);
  press('addListingClick');
  press('addListingClick');
  expect(hostCalls(phone, UPLOAD)).toEqual([
    [
      ...['11', 'Ropes ', 'Short', 'Long', '', '', 'Url,Url', 'http://a.ie,http://c.ie', 'Call', '555'],
      ...['Address', 'Dock', 'Open Table', '', '', '', '', '', '', '', 0],
      ...['7', 'Corner Shop', 'owner@shop.example', 'Olga', demoUser.email, demoUser.name, 'Guide'],
      ...['', 0, '', 'file:///2.jpg', null, null],
    ],
  ]);
  expect(isBusy()).toBe(true);
  await draws(() => call('successFormSubmitDir'));
  expect(await alerted(phone)).toContain('Ropes Listing is submitted successfully');
  expect([fieldValue('hedingSL'), shown('[id^="ulSL"]').length, level()]).toEqual(['', 1, 2]);
});

test('A failed upload and a silent host both keep the input, for another try', async () => {
  const phone = await openForm();
  await chooseCategory('2');
  press('addListingClick');
  call('errorFormSubmitDir');
  expect(await alerted(phone)).toContain('Error in submitting');
  press('addListingClick');
  await pass(LONGEST_POST);
  expect(await alerted(phone)).not.toContain('success');
  expect([isBusy(), fieldValue('hedingSL')]).toEqual([false, 'Ropes ']);

  // Another listing waits until the host is free, and the success of the first leaves it as it is.
  press('addListingClick');
  await draws(() => call('getDirectoryCatIdForListingAddUpdate', 0));
  type({ hedingSL: 'Tar', summarySL: 'Short', bodySL: 'Long', addSL: 'Dock' });
  await chooseCategory('2');
  press('addListingClick');
  expect(await alerted(phone)).toContain('still');
  call('successFormSubmitDir');
  expect(await alerted(phone)).toContain('Ropes Listing is submitted');
  expect(fieldValue('hedingSL')).toBe('Tar');

  // An answer that comes after the user has left opens no form.
  press('addListingClick');
  await back();
  call('successFormSubmitDir');
  expect([level(), hostCalls(phone, UPLOAD).length]).toEqual([1, 4]);
});

test('The subcategories of an earlier choice are not offered for a later one', async () => {
  const phone = await openForm();
  phone.plan({ method: LISTINGS, held: true });
  const before = phone.received().length;
  const earlier = chooseCategory('1');
  await until('the first request', () => phone.received().length > before);
  await chooseCategory('2');
  phone.release();
  await earlier;
  expect(textsOf('#dir_Subcatid option')).toEqual(['Select Subcategory']);
});

test('An own listing fills the form, and is updated with the pictures that stay, or deleted', async () => {
  const phone = startDirectory();
  await enterSignedIn();
  call('getDirectoryCatIdForListingAddUpdate', 1);
  expect(await alerted(phone)).toContain('No listing for update');
  const own = {
    listId: 9,
    catId: 11,
    catName: 'Pubs',
    parentCatId: 1,
    parentCatName: 'Food',
    header: 'Bell',
    summary: 'a',
    detail: 'b',
    serAddressFull: 'Quay',
    mediaImage: 'x/a.jpg,x/b.jpg',
    bodyImage: 'a.jpg,b.jpg',
    radioPlsUrl: 'http://r.ie',
  };
  phone.plan({
    method: 'directoryGetMobileAddList',
    answer: reply(record(own, `<email>${xml({ serEmailFull: 'a@b.ie' })}</email>`)),
  });
  await draws(() => call('getDirectoryCatIdForListingAddUpdate', 1));
  await opens('updateListingPage');
  expect(textsOf('select:disabled')).toEqual(['Food', 'Pubs']);
  press('removeImageData');
  press('addListingClick', 1);
  const [values = []] = hostCalls(phone, UPLOAD);
  expect([1, 6, 17, 21, 29, 31, 32].map((number) => values[number - 1])).toEqual([
    '11',
    'a@b.ie',
    'http://r.ie',
    0,
    'b.jpg',
    '9',
    '',
  ]);
  // The form stays, with the pictures that the service has by now.
  const list = (values: object) => ({
    method: 'directoryGetMobileAddList',
    answer: reply(record({ ...own, ...values })),
  });
  const approved = list({ summary: 'new', mediaImage: 'x/b.jpg,x/c.jpg', bodyImage: 'b.jpg,c.jpg' });
  phone.plan(approved);
  call('successFormSubmitDir');
  await alerted(phone);
  await until('its pictures', () => shown('[src*="c.jpg"]').length);
  expect(fieldValue('hedingSL')).toBe('Bell');
  press('addListingClick', 1);
  expect(hostCalls(phone, UPLOAD)[1]?.slice(28, 32)).toEqual(['b.jpg,c.jpg', 0, '9', ',']);
  // Until the service lists a new picture, it stays in the form, and goes out with each further update.
  call('errorFormSubmitDir');
  await alerted(phone);
  press('addMoreClick');
  pick(2, 'file:///d.jpg');
  press('addListingClick', 1);
  const slots = byId('pictureSlots');
  phone.plan(approved);
  call('successFormSubmitDir');
  await alerted(phone);
  await until('the slots as the service has them', () => !slots?.isConnected);
  expect(shown('[src="file:///d.jpg"]')).toHaveLength(1);
  await back();
  await opens('updateListingPage');
  expect(shown('[src="file:///d.jpg"]')).toHaveLength(1);
  press('addListingClick', 1);
  expect(hostCalls(phone, UPLOAD)[3]?.slice(28, 32)).toEqual(['b.jpg,c.jpg', 0, '9', ',,file:///d.jpg']);
  call('errorFormSubmitDir');
  await alerted(phone);
  await back();
  expect(textsOf('.directory-own')).toEqual(['Bellnew']);
  await opens('updateListingPage');
  phone.plan({ method: 'directoryPageDeleteMobile', answer: 'fail' });
  press('addListingClick');
  expect(await alerted(phone)).toContain('Error Please try again.');
  press('addListingClick');
  expect(await alerted(phone)).toContain('Successfully Deleted');
  expect(sent(phone, 'directoryPageDeleteMobile')[1]).toEqual(['appId=7', 'pageId=9']);
  await back();
  await until('the list without it', () => textsOf('#ownListings').join() === 'No listing for update');
});

test('What was sent of an own listing stays in its form until the service lists something else there', async () => {
  const phone = startDirectory();
  await enterSignedIn();
  const lists = (values: object, phoneNumber: string) =>
    phone.plan({
      method: 'directoryGetMobileAddList',
      answer: reply(
        record(
          {
            listId: 10,
            catId: 11,
            header: 'Bell',
            summary: 'a',
            detail: 'b',
            serAddressFull: 'Quay',
            ...values,
          },
          `<call>${xml({ callLink: phoneNumber })}</call>`,
        ),
      ),
    });
  const form = () => ['summarySL', 'bodySL', 'addSL', 'callData0', 'callData1'].map(fieldValue);
  const sendAndReopen = async () => {
    press('addListingClick', 1);
    await back();
    call('successFormSubmitDir');
    await alerted(phone);
    await until('the list', () => shown('.directory-own').length);
    await opens('updateListingPage');
  };
  lists({}, '555');
  await draws(() => call('getDirectoryCatIdForListingAddUpdate', 1));
  await opens('updateListingPage');
  press('addMoreClickField', 2);
  type({ summarySL: 'A', bodySL: 'B', addSL: 'Dock', callData0: '556', callData1: '557' });
  byId('chkSL')?.click();
  // The second of two new slots is filled, the first stays empty.
  press('addMoreClick');
  press('addMoreClick');
  pick(2, 'file:///d.jpg');
  lists({}, '555');
  await sendAndReopen();
  expect(form()).toEqual(['A', 'B', 'Dock', '556', '557']);
  expect(shown('#chkSL:checked, [src="file:///d.jpg"]')).toHaveLength(2);

  type({ bodySL: 'B2' });
  lists({ summary: 'A, as approved' }, '558');
  await sendAndReopen();
  expect(hostCalls(phone, UPLOAD)[1]?.slice(2, 12)).toEqual([
    'A',
    'B2',
    '',
    '',
    '',
    '',
    'Call,Call',
    '556,557',
    'Address',
    'Dock',
  ]);
  expect(form()).toEqual(['A, as approved', 'B2', 'Dock', '558', '']);
});

test('A request for a service is checked, sent once with its photo, and emptied only by success', async () => {
  const phone = startDirectory();
  await enter();
  await opens('createDirSubDetailService', 1);
  await opens('createServiceDetail');
  await opens('openRequestForm');
  type({ rsName: ' Ann', rsPhone: '1234567', rsAddress: 'H91', rsBudget: '80', rsRequirement: 'Sail' });
  press('insertListFormBulder');
  expect(await alerted(phone)).toContain('Valid Phone Number');
  type({ rsPhone: '123 4567' });
  press('selectFile');
  call('setFilePath', '/sdcard/us.jpg');
  press('insertListFormBulder');
  press('insertListFormBulder');
  await pass(1000);
  expect(hostCalls(phone, 'SaverequestserviceDirecotory')).toEqual([
    [
      '7',
      'owner@shop.example',
      '201',
      '2',
      'services_1_1',
      ' Ann',
      '123 4567',
      'H91',
      '80',
      'Sail',
      '',
      '/sdcard/us.jpg',
      'Corner Shop',
      'Red Sail Trips',
    ],
  ]);
  call('sendSuccessServiceRequest', 'no');
  expect(await alerted(phone)).toContain('not submitted');
  expect(fieldValue('rsName')).toBe(' Ann');
  call('sendSuccessServiceRequest', 'success');
  await until('no overlay', () => !isBusy());
  expect([fieldValue('rsName'), byId('rsAttach')?.textContent, level()]).toEqual(['', 'Attach photos', 4]);
});
