import { registerSuperProperties, set } from '#/analytics/client';
import {
  PROPERTIES_HEALTH_CONDITION,
  PROPERTIES_ORGANIZATION_BRANDED_NAME,
  PROPERTIES_ORGANIZATION_ID,
  PROPERTIES_ORGANIZATION_NAME,
  PROPERTIES_PROGRAM_ID,
  PROPERTIES_PROGRAM_NAME,
  PROPERTIES_TEAM_ID,
  PROPERTIES_TEAM_NAME,
  PROPERTIES_VITAL_LIST,
} from '#/analytics/events';
import type { LoadedPrograms } from '#/api/programApi';
import { requestAddToContacts } from '#/devices/authorityStatusSlice';
import type { AsyncDispatch } from '#/store/store';
import { contactOf, teamOf } from './careTeam';

type ProgramAction = LoadedPrograms & { asyncDispatch: AsyncDispatch };

/** Tells analytics and the phone's address book of the patient's programme. */
export function announceProgram({ programs: [program], enrolledStatus, asyncDispatch }: ProgramAction) {
  const team = teamOf(program);
  const { organization } = program;
  const vitals = [...(program.deviceInputEnabledTaskTypes ?? []), ...(program.manualInputEnabledTaskTypes ?? [])];
  registerSuperProperties({
    [PROPERTIES_TEAM_ID]: team?.id ?? '',
    [PROPERTIES_ORGANIZATION_ID]: organization?.id ?? '',
    [PROPERTIES_TEAM_NAME]: team?.contactName ?? '',
    [PROPERTIES_ORGANIZATION_NAME]: organization?.name ?? '',
    [PROPERTIES_PROGRAM_ID]: program.id ?? '',
    [PROPERTIES_PROGRAM_NAME]: program.name ?? '',
    [PROPERTIES_HEALTH_CONDITION]: program.healthCondition ?? '',
    [PROPERTIES_VITAL_LIST]: vitals,
    [PROPERTIES_ORGANIZATION_BRANDED_NAME]: organization?.brandedName ?? '',
  });
  set({
    'Vitals List': vitals,
    'Health condition': program.healthCondition ?? '',
    'ICD code': '',
    EnrollStatus: program.status || enrolledStatus,
  });

  const { contactName, phone } = contactOf(team) ?? {};
  if (!contactName || !phone) return;
  asyncDispatch(requestAddToContacts({ contactName, phone: { ...phone }, updated: true }));
}
