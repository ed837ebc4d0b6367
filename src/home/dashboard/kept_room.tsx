import './kept_room.css';

/** The place of what is still loading. */
export const KeptRoom = ({ height }: { height: number | string }) => (
  <div className="kept-room" role="progressbar" aria-label="লোড হচ্ছে" style={{ height }} />
);
