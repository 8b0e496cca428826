/*
 * Checks the classes that the record builder makes from a table of members. A sample class with
 * one member of each kind is laid over raw objects, and its getters are compared with what lies
 * beneath. Further tests cover the envelope and page classes, which take a converter for their
 * data, and a record type that contains itself.
 */
import { RiskLevelEnum } from '../enumerations/patient';
import { APIResponseClass, BaseModelClass, DateRangeFilterClass, PageResponseClass } from '../records/core';
import { DailyWeightClass } from '../records/measurement';
import { code, date, flag, list, many, map, number, one, record, text, value } from './record';

class ItemClass extends record({ name: text }) {}
/**
 * Takes its table on top of a base class, from which it has the id that is read further down.
 */
class SampleClass extends record(BaseModelClass, {
  title: text,
  size: number,
  open: flag,
  tags: list,
  extra: map,
  owner: value,
  at: date,
  risk: code(RiskLevelEnum),
  item: one(ItemClass),
  items: many(ItemClass),
}) {}

test.each([
  ['text', 'title', '', 'note'],
  ['number', 'size', 0, 4],
  ['flag', 'open', false, true],
  ['list', 'tags', [], ['a']],
  ['map', 'extra', {}, { a: 1 }],
] as const)('a %s is given as received, or as its default', (_, name, empty, given) => {
  // Reads a member both ways. The plain getter keeps undefined and null apart, while the one with
  // a default replaces both.
  const read = (raw: object) => {
    const sample = new SampleClass(raw);
    return [sample[name], sample[`${name}WithDefault`]];
  };
  expect(read({})).toEqual([undefined, empty]);
  expect(read({ [name]: null })).toEqual([null, empty]);
  expect(read({ [name]: given })).toEqual([given, given]);
});

test('a record is a view: nothing is copied, and nested records are made at each read', () => {
  const raw = { id: 'a', item: { name: 'x' }, items: [{ name: 'y' }, null], tags: [] };
  const sample = new SampleClass(raw);
  expect(sample.rawValue).toBe(raw);
  expect(sample.tagsWithDefault).toBe(raw.tags);
  // Two reads give two objects over the same raw value, so nested records can't be compared by
  // identity.
  expect(sample.item).not.toBe(sample.item);
  expect(sample.item?.rawValue).toBe(raw.item);
  // The null element still becomes a record, whose name then falls back to the empty text.
  expect(sample.items?.map((item) => item.nameWithDefault)).toEqual(['y', '']);
  // The variant with a default hands out the raw list and not a list of records.
  expect(sample.itemsWithDefault).toBe(raw.items);
  expect(sample.id).toBe('a');
  expect([new SampleClass({ item: null }).item, new SampleClass({}).items]).toEqual([null, undefined]);
  // Only absent and null members pass by, and a bare value has no members.
  expect(new SampleClass({ item: 0 }).item?.name).toBeUndefined();
  // A text has a length of its own, yet the record reads none from it and gives the default 0.
  expect(new (class extends record({ length: number }) {})('text').lengthWithDefault).toBe(0);
});

test('a date without a time is the local day', () => {
  const { at } = new SampleClass({ at: '2026-03-04' });
  // Read as local time, the day stays the 4th at hour 0 in every time zone.
  expect([at?.date(), at?.hour()]).toEqual([4, 0]);
  expect(new SampleClass({ at: null }).at).toBeNull();
});

test('a code is in a list that holds its very text', () => {
  const low = new SampleClass({ risk: 'LOW_RISK' });
  // Without a list the answer is false, even for a code that is set.
  expect([low.riskIsIn(), low.riskIsIn(['HIGH_RISK']), low.riskIsIn(['LOW_RISK'])]).toEqual([false, false, true]);
  expect(new SampleClass({ risk: '' }).riskIsIn(['' as never])).toBe(false);
  expect(new SampleClass({}).riskIsIn(['LOW_RISK'])).toBe(false);
});

test('a converter makes what is set, each element of a page for itself', () => {
  const toItem = jest.fn((raw: unknown) => new ItemClass(raw));
  expect(new APIResponseClass({ data: 0 }, toItem).data).toBe(0);
  expect(new APIResponseClass({ data: { name: 'x' } }).data).toEqual({ name: 'x' });
  // Neither call so far has used the converter: the first had 0 as its data, the second was given
  // no converter.
  expect(toItem).not.toHaveBeenCalled();
  expect(new APIResponseClass({ data: { name: 'x' } }, toItem).data?.name).toBe('x');

  const content = [{ name: 'x' }, { name: 'y' }];
  const page = new PageResponseClass({ content }, toItem);
  expect(page.content?.map(({ name }) => name)).toEqual(['x', 'y']);
  // Here too the default variant skips the converter and returns the very list received.
  expect(page.contentWithDefault).toBe(content);
  expect(new PageResponseClass({}, toItem).content).toBeUndefined();
  expect(new DateRangeFilterClass({ gte: '2026-03-04' }).gte).toBe('2026-03-04');
});

test('a record that nests itself reads to any depth', () => {
  const day = new DailyWeightClass({ dailyWeightDetails: [{ weight: 1, dailyWeightDetails: [{ weight: 2 }] }] });
  expect(day.dailyWeightDetails?.[0].dailyWeightDetails?.[0].weight).toBe(2);
});
