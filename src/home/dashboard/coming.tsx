import './coming.css';

/** Keeps the place of what is still loading. */
export const Coming = ({ height }: { height: number | string }) => (
  <div className="coming" role="progressbar" aria-label="লোড হচ্ছে" style={{ height }} />
);
