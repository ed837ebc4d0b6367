import './student_id.css';
import { copyToClipboard } from '../../kit/layers/copy_text';
import { type Color, wordColor } from '../../kit/look/box';
import { usePage } from '../../kit/page/page_context';
import { asText } from '../../util/parse';

interface TagProps {
  /** As the backend sent it. Without one there is no tag. */
  id: unknown;
  compact?: boolean;
}

/** A student's public ID, copied by a tap that a row around it doesn't hear. */
export function StudentIdTag({ id, compact }: TagProps) {
  const page = usePage();
  const text = asText(id);
  if (!text) return null;
  return (
    <button
      type="button"
      className="student-id"
      data-compact={compact || undefined}
      title="আইডি কপি করুন"
      onClick={(event) => {
        event.stopPropagation();
        const okMessage = `শিক্ষার্থীর আইডি কপি হয়েছে — ${text}`;
        void copyToClipboard(page, text, { label: 'আইডি', okMessage });
      }}
    >
      ID {text}
    </button>
  );
}

interface NameProps extends TagProps {
  name: string;
  size?: number;
  weight?: number;
  color?: Color;
}

/** A name on one line with its ID; where there is little room the name gives way. */
export function NameWithId({ name, id, compact, size, weight = 600, color }: NameProps) {
  return (
    <div className="name-with-id">
      <span style={{ fontSize: size, fontWeight: weight, color: color && wordColor(color) }}>
        {name}
      </span>
      <StudentIdTag id={id} compact={compact} />
    </div>
  );
}
