import type { ReactNode } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { Box, Row } from '../../../kit/look/layout';

/** Short fields side by side, as many as fit. */
export const NumberCells = ({ children }: { children: ReactNode }) => (
  <Row gap={[14, 10]} align="start" wrap>
    {children}
  </Row>
);

/** A field for a number, which the dialog reads, and refuses in its own words. */
export const NumberCell = (props: {
  label: string;
  value: string;
  onChange: (text: string) => void;
  decimal?: boolean;
  minWidth?: number;
  'data-key'?: string;
}) => (
  <Box grow minWidth={props.minWidth ?? 140}>
    <TextField
      label={props.label}
      value={props.value}
      onChange={props.onChange}
      inputMode={props.decimal ? 'decimal' : 'numeric'}
      data-key={props['data-key']}
    />
  </Box>
);
