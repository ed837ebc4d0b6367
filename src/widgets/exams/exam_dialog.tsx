import { Ban, ShieldAlert, TriangleAlert } from 'lucide-react';
import { Dialog } from '../../kit/layers/dialog';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/** A question to the student, as the page shows it. The last answer is the one to go on with. */
export interface Asked<A extends string = string> {
  icon?: 'rules' | 'warning' | 'blocked';
  title: string;
  text: string;
  /** Line height as a multiple of the size. */
  height?: number;
  answers: readonly { is: A; label: string; danger?: boolean }[];
  /** A tap beside it closes it too, not only the way back. */
  tapOutside?: boolean;
}

const ICONS = { rules: ShieldAlert, warning: TriangleAlert, blocked: Ban };

/** A question to the student, with its answers below each other. */
export function ExamDialog<A extends string>(props: {
  asked: Asked<A>;
  onAnswer: (answer: A) => void;
}) {
  const { icon, title, text, height, answers } = props.asked;
  return (
    <Dialog
      title={
        icon ? (
          <Column align="center" gap={8}>
            <Icon of={ICONS[icon]} size={34} color="error" />
            <Title>{title}</Title>
          </Column>
        ) : (
          title
        )
      }
      actions={answers.map(({ is, label, danger }, index) => (
        <Button
          key={is}
          fit
          kind={index === answers.length - 1 ? 'filled' : 'text'}
          color={danger ? 'error' : undefined}
          onPress={() => props.onAnswer(is)}
        >
          {label}
        </Button>
      ))}
    >
      <Text height={height}>{text}</Text>
    </Dialog>
  );
}

const Title = ({ children }: { children: string }) => (
  <Text align="center" heading={2}>
    {children}
  </Text>
);
