import './messenger.css';
import { currentSnack, dismissSnack } from './messenger';
import { useValue } from './use_value';

export function MessengerView() {
  const snack = useValue(currentSnack);
  return (
    <div className="k-messenger" role="status">
      {snack && (
        // biome-ignore lint/a11y: a message is read, not worked with; a tap only hurries it away
        <div key={snack.id} className="k-snack" onClick={() => dismissSnack(snack)}>
          {snack.icon}
          <span>{snack.text}</span>
        </div>
      )}
    </div>
  );
}
