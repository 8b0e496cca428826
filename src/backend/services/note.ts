/*
 * Binds four kinds of notes to separate base paths, each with its own record class. Care notes add
 * nothing; the others add operations whose answers are read as the class of their service.
 */
import { get, listOf, one, post, put, service } from '../core/operation';
import { CareNoteClass, MemoClass, PostItClass, ProviderNoteClass } from '../records/note';

export const careNote = service('CareNote', '/v1/hv/care-note', CareNoteClass);

export const providerNote = service('ProviderNote', '/v1/hv/provider-note', ProviderNoteClass, {
  create: post('/create', 'providerNoteRequest', one(ProviderNoteClass)),
});

/**
 * An update names the memo by id in the path, while an insert posts to the base path.
 */
export const memo = service('Memo', '/v1/hv/memo', MemoClass, {
  update: put('/{id}', 'request', one(MemoClass)),
  insert: post('', 'request', one(MemoClass)),
});

export const postIt = service('PostIt', '/v1/hv/post-its', PostItClass, {
  getList: get('/list/{memberId}', listOf(PostItClass)),
});
