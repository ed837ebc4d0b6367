import { Bell } from 'lucide-react';
import { isValidElement, useEffect, useState } from 'react';
import { NotificationApi } from '../api/notification_calls';
import { IconButton } from '../kit/look/button';
import { CountBadge } from '../kit/look/count_badge';
import { useValue } from '../kit/look/use_value';
import { rootNavigator } from '../kit/page/navigator';
import { NotificationsScreen } from '../pages';

/** The bell with the number of unread notifications. */
export function NotificationBell() {
  const [unread, setUnread] = useState(0);
  const reading = useValue(rootNavigator.pages).some(
    ({ content }) => isValidElement(content) && content.type === NotificationsScreen,
  );
  // Counted at first, and whenever they have been read, whoever opened them: on a slow line the backend
  // hears of that after their page has closed. The last known number stays when it can't be had.
  useEffect(() => {
    if (reading) return;
    let newest = 0;
    const count = () => {
      newest += 1;
      const turn = newest;
      NotificationApi.notificationUnread().then(
        (unread) => turn === newest && setUnread(unread),
        () => {},
      );
    };
    count();
    const end = NotificationApi.timesRead.watch(count);
    return () => {
      newest = 0;
      end();
    };
  }, [reading]);
  return (
    <CountBadge count={unread}>
      <IconButton
        icon={<Bell />}
        label="নোটিফিকেশন"
        onPress={() => void rootNavigator.push(<NotificationsScreen />)}
      />
    </CountBadge>
  );
}
