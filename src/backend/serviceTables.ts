import * as account from './services/account';
import * as alert from './services/alert';
import * as analytics from './services/analytics';
import * as appContent from './services/appContent';
import * as billing from './services/billing';
import * as carePlan from './services/carePlan';
import * as careTeam from './services/careTeam';
import * as cgm from './services/cgm';
import * as consent from './services/consent';
import * as content from './services/content';
import * as dailyLog from './services/dailyLog';
import * as device from './services/device';
import * as ehr from './services/ehr';
import * as employee from './services/employee';
import * as enrollment from './services/enrollment';
import * as insurance from './services/insurance';
import * as internal from './services/internal';
import * as measurement from './services/measurement';
import * as medication from './services/medication';
import * as monthlyReport from './services/monthlyReport';
import * as note from './services/note';
import * as organization from './services/organization';
import * as patient from './services/patient';
import * as program from './services/program';
import * as reward from './services/reward';
import * as ruleEngine from './services/ruleEngine';
import * as task from './services/task';
import * as template from './services/template';
import * as ticket from './services/ticket';
import * as transcription from './services/transcription';
import * as visit from './services/visit';

/** The tables of all services, for whoever reads them: the client library, and a back end that answers it. */
export const serviceTables = {
  ...account,
  ...alert,
  ...analytics,
  ...appContent,
  ...billing,
  ...carePlan,
  ...careTeam,
  ...cgm,
  ...consent,
  ...content,
  ...dailyLog,
  ...device,
  ...ehr,
  ...employee,
  ...enrollment,
  ...insurance,
  ...internal,
  ...measurement,
  ...medication,
  ...monthlyReport,
  ...note,
  ...organization,
  ...patient,
  ...program,
  ...reward,
  ...ruleEngine,
  ...task,
  ...template,
  ...ticket,
  ...transcription,
  ...visit,
};
