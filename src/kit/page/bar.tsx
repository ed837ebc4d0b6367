import './bar.css';
import { ArrowLeft } from 'lucide-react';
import { type ReactNode, useContext } from 'react';
import { IconButton } from '../look/button';
import { Text } from '../look/text';
import { useValue } from '../look/use_value';
import { goBack } from './navigator';
import { BesideContext, HostContext, PlaceContext, titleId, usePage } from './page_context';
import { ReloadButton } from './reload_button';

export interface BarProps {
  title?: ReactNode;
  /** Below the title: of what larger thing the page shows a part. */
  subtitle?: string;
  /** The title begins beside the arrow: many actions leave it no middle. */
  start?: boolean;
  /** Icon buttons at the bar's end. */
  actions?: ReactNode;
  /** Also on a phone a button does what pulling the page down does. */
  refreshes?: boolean;
  /** In place of the arrow that leads back. */
  leading?: ReactNode;
  /** A page shown inside another one has no bar of its own. Beside a sidebar it keeps its heading. */
  embedded?: boolean;
}

/** Whether the page has one, with the reload of what stands below it. */
export const useHasBar = (props: BarProps) => hasBar(props, useContext(BesideContext));

const hasBar = ({ embedded, title }: BarProps, isBeside: boolean) =>
  !embedded || (isBeside && Boolean(title));

/** A page's name and the way back: a bar across the window, or a heading beside the sidebar. */
export function Bar(props: BarProps) {
  const { title, subtitle, start, leading, actions, embedded } = props;
  const isBeside = useContext(BesideContext);
  const page = usePage();
  const isNamed = useContext(HostContext) === page;
  if (!hasBar({ embedded, title }, isBeside)) return null;
  return (
    <header className="k-bar" data-start={start || undefined}>
      <div>{leading ?? <BackArrow />}</div>
      <div id={isNamed ? undefined : titleId(page)}>
        {typeof title === 'string' ? (
          <Title isBeside={isBeside} start={start}>
            {title}
          </Title>
        ) : (
          title
        )}
        {subtitle && (
          <Text
            note
            color={start ? 'gold' : 'muted'}
            align={isBeside || start ? 'start' : 'center'}
            lines={1}
          >
            {subtitle}
          </Text>
        )}
      </div>
      <div>
        {actions}
        <ReloadButton always={props.refreshes} />
      </div>
    </header>
  );
}

/** Names of exams and tracks are long, and the bar of a phone is short. */
function Title(props: { isBeside: boolean; start?: boolean; children: string }) {
  const { isBeside, start, children } = props;
  if (isBeside || start) {
    return (
      <Text size={isBeside ? undefined : 15.5} lines={2} heading={1}>
        {children}
      </Text>
    );
  }
  if (children.length <= 22) {
    return (
      <Text size={20} weight={400} align="center" lines={1} heading={1}>
        {children}
      </Text>
    );
  }
  return (
    <Text
      size={children.length <= 56 ? 15 : 13.5}
      weight={400}
      align="center"
      lines={3}
      heading={1}
      height={1.35}
    >
      {/* What it is on the first line, and of which exam or track below. */}
      {children.replace(/^(.{1,22} —) /, '$1\n')}
    </Text>
  );
}

/** The page's name once more, at the head of its content; not where it stands right above already. */
export function Heading({ children }: { children: string }) {
  if (useContext(BesideContext)) return null;
  return (
    <Text heading={1} level={2}>
      {children}
    </Text>
  );
}

/** Whether the bar of the page has an arrow back. */
export function useHasArrow(): boolean {
  const page = usePage();
  const isPlace = useContext(PlaceContext);
  const isBeside = useContext(BesideContext);
  const isFirst = useValue(page.navigator.pages)[0] === page;
  // Where nothing stands beside the first page inside another one, that other one leads on.
  return !isPlace && !(isFirst && (isBeside || page.navigator.host === null));
}

function BackArrow() {
  if (!useHasArrow()) return null;
  return <IconButton icon={<ArrowLeft size={24} />} label="ফিরে যান" onPress={goBack} />;
}
