import type { PlainAction } from '#/store/store';
import type { MeasurementRecord, ReadingGroupName } from '#/vitals/measurementRecord';
import type { StoredReading } from '../../../local-backend/readings';
import type { Chance } from './chance';

type Named = Pick<MeasurementRecord, 'id' | 'resultId' | 'tempId'> & { vitalGroupName: ReadingGroupName };

export interface Change {
  action: PlainAction;
  /** A text that shows in storage once the change is stored. Without one, only time tells. */
  marker?: string;
  /** What the clinic should have then. */
  stored: Partial<StoredReading>;
}

interface EditKind {
  groups: ReadingGroupName[];
  /** `word` belongs to this change alone. */
  make(reading: Named, chance: Chance, word: string): Change;
}

/** All that a patient can change of a reading. */
export const EDITS: Record<string, EditKind> = {
  note: {
    groups: ['BP', 'BG', 'HS'],
    make: (reading, _, note) => ({
      action: { type: 'MEASUREMENTS::ADD_OFFLINE_NOTE', ...reading, note },
      marker: note,
      stored: { user_notes: note },
    }),
  },
  moods: {
    groups: ['BG'],
    make: (reading, _, tag) => ({
      action: { type: 'MEASUREMENTS::ADD_OFFLINE_MOODS', ...reading, moodTags: [tag] },
      marker: tag,
      stored: { moodTags: [tag] },
    }),
  },
  period: {
    groups: ['BG'],
    make(reading, chance) {
      const mealType = chance.pick(['BREAKFAST', 'LUNCH', 'DINNER'] as const);
      const beforeMeal = chance.happens(0.5);
      return {
        action: {
          type: 'MEASUREMENTS::ADD_OFFLINE_MEAL_TYPE',
          ...reading,
          beforeMeal,
          mealType: mealType.toLowerCase() as Lowercase<typeof mealType>,
          periodOfTheDay: `${beforeMeal ? 'BEFORE' : 'AFTER'}_${mealType}`,
          bgVital: beforeMeal ? 'glucose_before_meal' : 'glucose_after_meal',
        },
        stored: { mealType, beforeMeal },
      };
    },
  },
  medication: {
    groups: ['BP'],
    make(reading, chance) {
      const hadMedicine = chance.happens(0.5);
      return {
        action: { type: 'MEASUREMENTS::ADD_OFFLINE_BP_MEDICATION', ...reading, hadMedicine },
        stored: { hadMedicine },
      };
    },
  },
  time: {
    groups: ['HS'],
    make(reading, chance) {
      const measuredAt = (Math.floor(Date.now() / 1000) - chance.between(3600, 500_000)) * 1000;
      return {
        action: { type: 'MEASUREMENTS::ADD_OFFLINE_MEASURED_AT', ...reading, measuredAt },
        stored: { date: measuredAt },
      };
    },
  },
};
