import type { serviceTables } from '../../src/backend/serviceTables';
import type { Document } from './documents.ts';

export type Service = keyof typeof serviceTables;

/** What patients may do with a service. One that is not listed is for staff only. */
const RULES: { services: Service[]; operations: string[]; ownerOf?(document: Document): unknown }[] = [
  // What patients write down themselves.
  {
    services: [
      'foodLog',
      'symptomLog',
      'measurement',
      'patientDevice',
      'patientInsurance',
      'patientArticles',
      'survey',
    ],
    operations: ['get', 'search', 'insert', 'update', 'delete'],
    ownerOf: ({ memberId }) => memberId,
  },
  // What the care team writes about them.
  {
    services: [
      'careNote',
      'cgm',
      'challengeRewardDetails',
      'enrolledProgram',
      'healthCondition',
      'labResult',
      'medication',
      'monthlySummaryReport',
      'rewardRedeem',
      'visit',
    ],
    operations: ['get', 'search'],
    ownerOf: ({ memberId, patientId }) => memberId ?? patientId,
  },
  { services: ['patient'], operations: ['get', 'update'], ownerOf: ({ id }) => id },
  // What is the same for everybody.
  {
    services: ['appBanner', 'appVersionConfig', 'article', 'handout', 'insuranceProvider'],
    operations: ['get', 'search'],
  },
];

export const patientRuleOf = (service: Service) => RULES.find(({ services }) => services.includes(service));
