import { isDischarged, isSelfMode } from '#/auth/careStatus';
import { useAppState } from '#/store/useStore';
import { ChatEntryCard } from './ChatEntryCard';

interface AskCareTeamButtonProps {
  disabled?: boolean;
  onPress: () => void;
}

/** Starts a conversation with the care team about what the screen shows. */
export function AskCareTeamButton({ disabled, onPress }: AskCareTeamButtonProps) {
  const alone = useAppState(isSelfMode);
  const discharged = useAppState(isDischarged);
  const assignees = useAppState((state) => state.userProfile.userAssignees);
  return (
    <ChatEntryCard
      isSelfMode={alone}
      patientAssignees={assignees}
      disabled={disabled || discharged}
      onPress={onPress}
    />
  );
}
