/*
 * Shows a column chart of forty days of made-up sales, and one amount fitted into boxes of three
 * widths.
 */
import { ColumnChart } from '../src/kit/look/column_chart';
import { FitText } from '../src/kit/look/fit_text';
import { Box, Row } from '../src/kit/look/layout';
import { bn } from '../src/util/digits';
import { Section } from './section';

/**
 * The figures repeat every ten days, and days 1, 11, 21 and 31 sell nothing.
 */
const DAYS = Array.from({ length: 40 }, (_, at) => ({ day: at + 1, sold: (at * 7) % 10 }));

/**
 * Nine sales make a column of 63, within the chart's 100; none still gets 3.
 */
export const Charts = () => (
  <Section title="ColumnChart, FitText">
    <ColumnChart
      color="teal"
      height={100}
      columns={DAYS.map(({ day, sold }) => ({
        figure: sold > 0 ? bn(sold) : undefined,
        height: Math.max(3, sold * 7),
        none: sold === 0,
        fade: 60,
        label: bn(day),
        now: day === DAYS.length,
        tip: `${bn(day)} তারিখ — ${bn(sold)}টি বিক্রি`,
      }))}
    />
    <Row gap={12}>
      {[60, 120, 240].map((width) => (
        <Box key={width} width={width}>
          <FitText size={22}>৳ ১২,৩৪,৫৬৭</FitText>
        </Box>
      ))}
    </Row>
  </Section>
);
