/*
 * Offers the types of EXAM_TYPES in a select that hands its owner the code and shows the name.
 */
import { Select } from '../../../kit/fields/select';
import { EXAM_TYPES } from '../../../widgets/exams/exam_types';

const TYPES = EXAM_TYPES.map(({ code, name }) => ({ value: code, label: name }));

/** The kind of an exam. */
export const ExamTypeSelect = (props: {
  label: string;
  small?: boolean;
  value: string;
  onChange: (type: string) => void;
}) => <Select choices={TYPES} {...props} />;
