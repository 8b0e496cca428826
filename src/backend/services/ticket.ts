/*
 * Describes tickets and their comments in one service bound to TicketClass.
 */
import { asReceived, del, get, listOf, one, pageOf, post, put, service } from '../core/operation';
import { TicketClass, TicketCommentClass } from '../records/ticket';

/**
 * In /{id} the id is a ticket's, in /comment/{id} a comment's. Adding a comment has no id in the
 * path, so the request must name the ticket. Deleting a ticket is read as TicketClass, deleting a
 * comment has no record class.
 */
export const ticket = service('Ticket', '/v1/hv/ticket', TicketClass, {
  delete: del('/{id}', one(TicketClass)),
  addComment: post('/comment', 'request', asReceived),
  getTicketByPatientId: get('/patient/{patientId}', listOf(TicketClass)),
  editComment: put('/comment/{id}', 'request', asReceived),
  deleteComment: del('/comment/{id}', asReceived),
  resolveTicket: put('/{id}/resolve', 'request', asReceived),
  getTicketList: get('/list/{providerId}', listOf(TicketClass)),
  getCommentListByTicketId: get('/comment/list/{ticketId}', listOf(TicketCommentClass)),
  searchTickets: post('/search-tickets', 'searchRequest', pageOf(TicketClass)),
});
