/*
 * Describes template calls, most of them gathered in one standalone service because they read
 * several unrelated classes. Weekly schedules have a base path and class of their own.
 */
import { asReceived, del, get, listOf, one, pageOf, post, put, service, standaloneService } from '../core/operation';
import {
  BehaviorGoalTemplateClass,
  ClinicGoalTemplateClass,
  LabResultTemplateClass,
  WeeklyBGScheduleTemplateClass,
} from '../records/template';

/**
 * The plain names get, update, insert, delete and search deal with lab result templates only; the
 * other kinds have longer names. Clinical goal templates come as a list from a GET, behavior goal
 * templates as a page from a POST.
 */
export const templates = standaloneService('Templates', '/v1/hv/templates', {
  get: get('/lab-result/{id}', one(LabResultTemplateClass)),
  update: put('/lab-result/{id}', 'request', one(LabResultTemplateClass)),
  insert: post('/lab-result', 't', one(LabResultTemplateClass)),
  delete: del('/lab-result/{id}', one(LabResultTemplateClass)),
  search: post('/lab-result/search', 'searchRequest', pageOf(LabResultTemplateClass)),
  getDefaultClinicGoal: get('/default-clinical-goal?condition', asReceived),
  getDeviceModels: get('/device-models', asReceived),
  getClinicGoalTemplate: get('/clinical-goal-template', listOf(ClinicGoalTemplateClass)),
  getBehaviorGoalTemplate: post('/behavior-goal-template', 'searchRequest', pageOf(BehaviorGoalTemplateClass)),
});

export const weeklyBGScheduleTemplate = service(
  'WeeklyBGScheduleTemplate',
  '/v1/hv/weekly-bg-schedule-templates',
  WeeklyBGScheduleTemplateClass,
);
