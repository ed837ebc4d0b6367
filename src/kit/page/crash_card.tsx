import { Children, Component, type ReactNode, useContext } from 'react';
import { showSnack } from '../layers/messenger';
import { Button } from '../look/button';
import { Column } from '../look/layout';
import { Text } from '../look/text';
import { nextFrame } from './frames';
import { HeldPart } from './held';
import { LayerContext, PageContext } from './page_context';

interface Props {
  children: ReactNode;
  /** What stands in the place of a part that failed, if not the card. */
  instead?: ReactNode;
}

interface Crash {
  crashed: boolean;
}

/**
 * Keeps a failure while drawing inside the part that failed: a `CrashCard` stands in its place and
 * the rest of the screen goes on. Every page and dialog has one around it, and so has the content of
 * a page: its bar and its buttons stay.
 */
export class CrashBoundary extends Component<Props, Crash> {
  override state: Crash = { crashed: false };

  static getDerivedStateFromError(): Crash {
    return { crashed: true };
  }

  /** Draws the part anew. Resolves with whether it stands there now. */
  readonly #retry = async (): Promise<boolean> => {
    this.setState({ crashed: false });
    await nextFrame();
    return !this.state.crashed;
  };

  override render() {
    const { children, instead = <CrashCard onRetry={this.#retry} /> } = this.props;
    return this.state.crashed ? instead : children;
  }
}

/** Parts beside each other, of which one that fails takes none of the others along. */
export const Apart = ({ children }: { children: ReactNode }) =>
  Children.map(children, (part) => part && <CrashBoundary>{part}</CrashBoundary>);

/** Parts that are changed from the page, as the rows of a list: each fails by itself, and waits by itself (see `HeldPart`). */
export const EachPart = ({ children }: { children: ReactNode }) =>
  Children.map(
    children,
    (part) =>
      part && (
        <HeldPart>
          <CrashBoundary>{part}</CrashBoundary>
        </HeldPart>
      ),
  );

/** Cards of a list, or the parts of a screen, below each other. One that fails does so by itself. */
export const Cards = ({ gap, children }: { gap: number; children: ReactNode }) => (
  <Column gap={gap}>
    <EachPart>{children}</EachPart>
  </Column>
);

/**
 * Draws the part anew. Where that fails again, closes the dialog or page that it stands on, but never
 * a page that asks first: nobody who wants to see a question is to be asked whether to leave the exam.
 */
function CrashCard({ onRetry }: { onRetry: () => Promise<boolean> }) {
  const layer = useContext(LayerContext);
  const page = useContext(PageContext);
  const retry = async () => {
    if (await onRetry()) return;
    if (layer) layer.close();
    else if (page?.navigator.canPop && page.guards.length === 0) page.close();
    else showSnack('এই অংশটা দেখানো যায়নি।');
  };
  return (
    <Column align="center" justify="center" height="100%" padding={16}>
      <Column
        align="center"
        gap={10}
        padding={20}
        radius={14}
        background="orange-wash"
        maxWidth={420}
      >
        <Text size={32}>⚠️</Text>
        <Text size={17} weight={700} align="center">
          কিছু একটা ভুল হয়েছে
        </Text>
        <Text align="center">
          {'এই অংশটা দেখানো যায়নি। ত্রুটিটা আমাদের কাছে পৌঁছে গেছে।\nআবার চেষ্টা করুন — না হলে সাপোর্টে জানান।'}
        </Text>
        <Button kind="orange" fit onPress={retry}>
          আবার চেষ্টা করুন
        </Button>
      </Column>
    </Column>
  );
}
