/*
 * Offers the assessment in two steps held in one local flag. Starting is possible from both steps
 * and calls the same handler, while skipping reaches the caller only from the second. Each button
 * reports its own analytics event, so the two steps can be counted apart.
 */
import { useState } from 'react';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { IllustratedPopup } from '#/components/dialogs/IllustratedPopup';
import { t } from '#/i18n/translator';

const LOOK = { textAlignCenter: true, imageStyle: { width: 100, height: 100 } };

/** Invites to the questions before the first visit, and asks once more before it lets the patient skip them. */
export function SelfAssignmentInvitationPop({ onStart, onSkip }: { onStart: () => void; onSkip: () => void }) {
  // Nothing sets this back to false, so the first step returns only when the component is mounted
  // anew.
  const [showSkip, setShowSkip] = useState(false);
  if (showSkip) {
    return (
      <IllustratedPopup
        {...LOOK}
        title={t('Are you sure you want to skip?')}
        description={t(
          'Self-evaluation helps your care team understand your health conditions and provide proper suggestions',
        )}
        image="illustration_sad_man.png"
        primaryButtonTitle={t('No, Start now')}
        onPrimaryButton={tracked(events.CLICK_START_ON_SELF_ASSIGNMENT_POP2, onStart)}
        secondButonTitle={t('Skip for now')}
        onSecondButton={tracked(events.CLICK_SKIP_ON_SELF_ASSIGNMENT_POP2, onSkip)}
      />
    );
  }
  // Skipping here only turns the flag. The caller hears nothing yet, and the next render takes the
  // branch above.
  return (
    <IllustratedPopup
      {...LOOK}
      title={t('Start assessment')}
      description={t(
        'You will have your first visit soon! Please answer some quick wellness questions (2-3 min) so that we can tailor our care to you :)',
      )}
      image="health-screening.png"
      primaryButtonTitle={t('Start')}
      onPrimaryButton={tracked(events.CLICK_START_ON_SELF_ASSIGNMENT_POP, onStart)}
      secondButonTitle={t('Skip for now')}
      onSecondButton={tracked(events.CLICK_SKIP_ON_SELF_ASSIGNMENT_POP, () => setShowSkip(true))}
    />
  );
}
