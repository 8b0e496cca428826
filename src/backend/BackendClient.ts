import { exportsOfAll } from './core/exports';
import * as accountCodes from './enumerations/account';
import * as alertCodes from './enumerations/alert';
import * as analyticsCodes from './enumerations/analytics';
import * as appCodes from './enumerations/app';
import * as appContentCodes from './enumerations/appContent';
import * as billingCodes from './enumerations/billing';
import * as carePlanCodes from './enumerations/carePlan';
import * as careTeamCodes from './enumerations/careTeam';
import * as cgmCodes from './enumerations/cgm';
import * as consentCodes from './enumerations/consent';
import * as contentCodes from './enumerations/content';
import * as coreCodes from './enumerations/core';
import * as dailyLogCodes from './enumerations/dailyLog';
import * as deviceCodes from './enumerations/device';
import * as ehrCodes from './enumerations/ehr';
import * as employeeCodes from './enumerations/employee';
import * as enrollmentCodes from './enumerations/enrollment';
import * as insuranceCodes from './enumerations/insurance';
import * as measurementCodes from './enumerations/measurement';
import * as medicationCodes from './enumerations/medication';
import * as monthlyReportCodes from './enumerations/monthlyReport';
import * as noteCodes from './enumerations/note';
import * as orderCodes from './enumerations/order';
import * as organizationCodes from './enumerations/organization';
import * as participationCodes from './enumerations/participation';
import * as patientCodes from './enumerations/patient';
import * as programCodes from './enumerations/program';
import * as rewardCodes from './enumerations/reward';
import * as ruleEngineCodes from './enumerations/ruleEngine';
import * as taskCodes from './enumerations/task';
import * as templateCodes from './enumerations/template';
import * as ticketCodes from './enumerations/ticket';
import * as transcriptionCodes from './enumerations/transcription';
import * as visitCodes from './enumerations/visit';
import * as accountRecords from './records/account';
import * as alertRecords from './records/alert';
import * as analyticsRecords from './records/analytics';
import * as appContentRecords from './records/appContent';
import * as billingRecords from './records/billing';
import * as carePlanRecords from './records/carePlan';
import * as careTeamRecords from './records/careTeam';
import * as cgmRecords from './records/cgm';
import * as consentRecords from './records/consent';
import * as contentRecords from './records/content';
import * as coreRecords from './records/core';
import * as dailyLogRecords from './records/dailyLog';
import * as deviceRecords from './records/device';
import * as ehrRecords from './records/ehr';
import * as employeeRecords from './records/employee';
import * as enrollmentRecords from './records/enrollment';
import * as insuranceRecords from './records/insurance';
import * as measurementRecords from './records/measurement';
import * as medicationRecords from './records/medication';
import * as monthlyReportRecords from './records/monthlyReport';
import * as noteRecords from './records/note';
import * as orderRecords from './records/order';
import * as organizationRecords from './records/organization';
import * as participationRecords from './records/participation';
import * as patientRecords from './records/patient';
import * as programRecords from './records/program';
import * as rewardRecords from './records/reward';
import * as ruleEngineRecords from './records/ruleEngine';
import * as sharedRecords from './records/shared';
import * as taskRecords from './records/task';
import * as templateRecords from './records/template';
import * as ticketRecords from './records/ticket';
import * as transcriptionRecords from './records/transcription';
import * as visitRecords from './records/visit';
import { serviceTables } from './serviceTables';

/**
 * The client library for the whole back end: every enumeration, record, service, response factory and request hook under
 * its own name. What reads only enumerations or records imports their own files, which load nothing else.
 */
export const BackendClient = {
  ...accountCodes,
  ...alertCodes,
  ...analyticsCodes,
  ...appCodes,
  ...appContentCodes,
  ...billingCodes,
  ...carePlanCodes,
  ...careTeamCodes,
  ...cgmCodes,
  ...consentCodes,
  ...contentCodes,
  ...coreCodes,
  ...dailyLogCodes,
  ...deviceCodes,
  ...ehrCodes,
  ...employeeCodes,
  ...enrollmentCodes,
  ...insuranceCodes,
  ...measurementCodes,
  ...medicationCodes,
  ...monthlyReportCodes,
  ...noteCodes,
  ...orderCodes,
  ...organizationCodes,
  ...participationCodes,
  ...patientCodes,
  ...programCodes,
  ...rewardCodes,
  ...ruleEngineCodes,
  ...taskCodes,
  ...templateCodes,
  ...ticketCodes,
  ...transcriptionCodes,
  ...visitCodes,
  ...accountRecords,
  ...alertRecords,
  ...analyticsRecords,
  ...appContentRecords,
  ...billingRecords,
  ...carePlanRecords,
  ...careTeamRecords,
  ...cgmRecords,
  ...consentRecords,
  ...contentRecords,
  ...coreRecords,
  ...dailyLogRecords,
  ...deviceRecords,
  ...ehrRecords,
  ...employeeRecords,
  ...enrollmentRecords,
  ...insuranceRecords,
  ...measurementRecords,
  ...medicationRecords,
  ...monthlyReportRecords,
  ...noteRecords,
  ...orderRecords,
  ...organizationRecords,
  ...participationRecords,
  ...patientRecords,
  ...programRecords,
  ...rewardRecords,
  ...ruleEngineRecords,
  ...sharedRecords,
  ...taskRecords,
  ...templateRecords,
  ...ticketRecords,
  ...transcriptionRecords,
  ...visitRecords,
  ...exportsOfAll(serviceTables),
};
