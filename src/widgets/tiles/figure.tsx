import './figure.css';

/** One of several figures beside each other, under its name. */
export const Figure = ({ label, value }: { label: string; value: string }) => (
  <div className="figure">
    <small>{label}</small>
    {value}
  </div>
);
