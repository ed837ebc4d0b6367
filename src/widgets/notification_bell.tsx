import { Bell } from 'lucide-react';
import { useEffect, useEffectEvent, useState } from 'react';
import { Api } from '../api/api';
import { IconButton } from '../kit/button';
import { CountBadge } from '../kit/count_badge';
import { rootNavigator } from '../kit/navigator';
import { NotificationsScreen } from '../pages';

/** The bell with the number of unread notifications. */
export function NotificationBell() {
  const [unread, setUnread] = useState(0);
  // The last known number stays when it can't be read.
  const count = () => Api.I.notificationUnread().then(setUnread, () => {});
  const start = useEffectEvent(() => void count());
  useEffect(() => start(), []);
  return (
    <CountBadge count={unread}>
      <IconButton
        icon={<Bell />}
        label="নোটিফিকেশন"
        onPress={() => void rootNavigator.push(<NotificationsScreen />).then(count)}
      />
    </CountBadge>
  );
}
