/*
 * Describes tasks, outstanding patient tasks, task assignments and the current to-do.
 */
import { asReceived, get, listOf, one, pageOf, post, put, service, standaloneService } from '../core/operation';
import {
  PatientTaskClass,
  TaskAssignmentClass,
  TaskAssignmentPatientGroupClass,
  TaskClass,
  ToDoClass,
} from '../records/task';

export const task = service('Task', '/v1/hv/tasks', TaskClass);

/**
 * The base path is /outstanding, not a form of the service's name.
 */
export const patientTask = service('PatientTask', '/v1/hv/outstanding', PatientTaskClass, {
  resolveMessage: put('/{memberId}/resolve-message', {}, asReceived),
});

/**
 * The literal segments patient and list keep a patientId and a providerId apart, since both calls
 * are GETs with one value.
 */
export const taskAssignment = service('TaskAssignment', '/v1/hv/task-assignment', TaskAssignmentClass, {
  getTaskAssignmentByPatientId: get('/patient/{patientId}', listOf(TaskAssignmentClass)),
  resolveTaskAssignment: put('/resolve/{id}', 'request', asReceived),
  searchGroup: post('/search-grouped', 'searchRequest', pageOf(TaskAssignmentPatientGroupClass)),
  getTaskAssignmentList: get('/list/{providerId}', listOf(TaskAssignmentClass)),
});

/**
 * Neither call carries an id or a named body, so nothing in these entries says whose to-do is
 * meant.
 */
export const toDo = standaloneService('ToDo', '/v1/hv/to-do', {
  getCurrentToDo: get('', one(ToDoClass)),
  markScreeningDone: put('/screening/done', {}, asReceived),
});
