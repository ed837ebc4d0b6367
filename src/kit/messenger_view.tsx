import './messenger.css';
import { currentSnack, dismissSnack } from './messenger';
import { useValue } from './use_value';

export function MessengerView() {
  const snack = useValue(currentSnack);
  return (
    <div className="k-messenger" role="status">
      {snack && (
        <button
          key={snack.id}
          type="button"
          className="k-snack"
          onClick={() => dismissSnack(snack)}
        >
          {snack.icon}
          <span>{snack.text}</span>
        </button>
      )}
    </div>
  );
}
