import { LogOut, Moon, Sun } from 'lucide-react';
import { useEffect } from 'react';
import { Api } from '../api/api';
import { AppTrace } from '../api/app_trace';
import { Button, IconButton } from '../kit/button';
import { confirm } from '../kit/dialog';
import { Card, Column, ResponsiveCenter } from '../kit/layout';
import { Loaded, useLoad } from '../kit/load';
import { rootNavigator } from '../kit/navigator';
import { Page } from '../kit/page';
import { usePage } from '../kit/page_context';
import { Text } from '../kit/text';
import { ThemeController } from '../kit/theme';
import { useValue } from '../kit/use_value';
import { LoginScreen } from '../pages';
import { asText } from '../util/parse';
import { NotificationBell } from '../widgets/notification_bell';

/** The signed-in person's first page. */
export function HomeScreen() {
  const person = useLoad(() => Api.I.me());
  useEffect(() => AppTrace.enter('HomeScreen'), []);
  return (
    <Page
      title="Kelvano"
      leading={<SchemeButton />}
      actions={<NotificationBell />}
      onPull={() => person.reload({ keep: true })}
    >
      <ResponsiveCenter maxWidth={720} padding={16}>
        <Loaded of={person}>{(me) => <Greeting name={asText(me.name)} />}</Loaded>
        <Column align="center" padding={16}>
          <SignOut />
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

function Greeting({ name }: { name: string }) {
  return (
    <Card padding={20} gap={4}>
      <Text color="muted">স্বাগতম</Text>
      <Text size={22} weight={600} heading={2}>
        {name}
      </Text>
    </Card>
  );
}

function SchemeButton() {
  const dark = useValue(ThemeController.I.mode) === 'dark';
  return (
    <IconButton
      icon={dark ? <Sun /> : <Moon />}
      label={dark ? 'লাইট মোড' : 'ডার্ক মোড'}
      onPress={() => ThemeController.I.toggle()}
    />
  );
}

function SignOut() {
  const page = usePage();
  const signOut = async () => {
    const question = { title: 'লগআউট করবেন?', yes: 'লগআউট', danger: true };
    if (!(await confirm(page, question))) return;
    try {
      await Api.I.logout();
    } finally {
      void rootNavigator.replaceAll(<LoginScreen />);
    }
  };
  return (
    <Button kind="text" color="error" icon={<LogOut size={18} />} onPress={signOut}>
      লগআউট
    </Button>
  );
}
