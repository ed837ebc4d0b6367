import { HomeScreen } from '../pages';

/** What a signed-in person sees first. */
export function RootScreen() {
  return <HomeScreen />;
}
