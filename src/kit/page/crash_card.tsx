import { Component, type ReactNode, useContext } from 'react';
import { Button } from '../look/button';
import { Column } from '../look/layout';
import { Text } from '../look/text';
import { LayerContext, PageContext } from './page_context';

interface Crash {
  crashed: boolean;
}

/**
 * Keeps a failure while drawing inside the part that failed: a `CrashCard` stands in its place and
 * the rest of the screen goes on. Every page and dialog has one around it; a part that may fail by
 * itself deserves its own.
 */
export class CrashBoundary extends Component<{ children: ReactNode }, Crash> {
  override state: Crash = { crashed: false };

  static getDerivedStateFromError(): Crash {
    return { crashed: true };
  }

  override render() {
    if (!this.state.crashed) return this.props.children;
    return <CrashCard onRetry={() => this.setState({ crashed: false })} />;
  }
}

/**
 * Closes the dialog or page that failed, unless the page asks first; where there is no page to go
 * back to, draws the part anew.
 */
function CrashCard({ onRetry }: { onRetry: () => void }) {
  const layer = useContext(LayerContext);
  const page = useContext(PageContext);
  const retry = () => {
    if (layer) layer.close();
    else if (page?.navigator.canPop) page.navigator.back();
    else onRetry();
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
