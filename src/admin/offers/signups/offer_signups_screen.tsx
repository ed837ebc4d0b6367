/*
 * The people who signed up for one offer are listed page by page, under a chart of the last days
 * and a search. The text being typed and the search in force are two states, and only the second
 * reaches `usePaged`, so typing alone does not change what is asked for. One reply feeds the
 * title, the chart and the list. Copying goes past all this: it asks for the whole list by a
 * request of its own.
 */
import { ArrowRight, Copy, Table } from 'lucide-react';
import { useState } from 'react';
import { OffersDeskApi } from '../../../api/desks/offers_calls';
import { putKeyboardAway } from '../../../kit/fields/keyboard';
import { SearchField } from '../../../kit/fields/search_box';
import { copyToClipboard } from '../../../kit/layers/copy_text';
import { Button, IconButton } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { LightList } from '../../../kit/page/light_list';
import { Loaded } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { PagedFoot } from '../../../kit/page/paged_foot';
import { Renewing } from '../../../kit/page/renewing';
import { usePaged } from '../../../kit/page/use_paged';
import { bn } from '../../../util/digits';
import { asInt, asList, asMap, asRecords, asText, type RecordMap } from '../../../util/parse';
import { DailyChart } from './daily_chart';
import { MarkLegend, SignupRow } from './signup_row';
import { numbersOf, tableOf } from './signup_table';

/** Who signed up for an offer, and whether the reminders reached them. */
export function OfferSignupsScreen({ offer }: { offer: RecordMap }) {
  const page = usePage();
  const [search, setSearch] = useState('');
  // Changes only through `find`. The empty list's words go by this state and not by the typed
  // text, so they fit the rows that were asked for.
  const [filter, setFilter] = useState({ search: '' });
  const signups = usePaged(
    async (number, { search }: { search: string }) => {
      // `search` is the one of the filter here and hides the outer state of the same name, which
      // may already hold further typing.
      const reply = await OffersDeskApi.adminOfferSignups(offer.id, number, search);
      // Without a page count in the reply the list is taken to have one page. `days` travels with
      // the rows, so that the chart needs no second request.
      return {
        rows: asRecords(reply.data),
        total: asInt(reply.total) ?? undefined,
        last: asInt(reply.last_page) ?? 1,
        days: asList(reply.daily).map(asMap),
      };
    },
    filter,
    { idOf: ({ id }: RecordMap) => id },
  );
  // Serves both the search field and the arrow in it. The filter gets the trimmed text, while the
  // field keeps what was typed: " সাদিয়া " is searched as "সাদিয়া".
  const find = () => {
    putKeyboardAway();
    signups.choosing(filter, setFilter)({ search: search.trim() });
  };
  // Copies the whole list whatever is being searched, as neither the filter nor a page number goes
  // into the request. `isTable` chooses between the table with its heading and the bare numbers,
  // one to a line.
  const copy = (isTable: boolean) =>
    page.attempt(async () => {
      // The count in the message is taken from the very rows that are copied, so it can differ
      // from the title's, which comes from the paged reply. A number that occurs twice is copied
      // and counted twice.
      const all = await OffersDeskApi.adminOfferAll(offer.id);
      const count = bn(all.length);
      await copyToClipboard(page, isTable ? tableOf(all) : numbersOf(all), {
        label: isTable ? 'নাম ও নম্বর' : 'নম্বর',
        okMessage: isTable
          ? `${count} জনের নাম+নম্বর কপি হয়েছে — Excel-এ পেস্ট করুন`
          : `${count}টা নম্বর কপি হয়েছে`,
      });
    });
  // There may be no value yet, hence the `?.` below: the title then says 0, and the chart gets an
  // empty list and draws nothing.
  const { value } = signups;

  return (
    <Page
      title={`নাম লিখিয়েছেন — ${bn(value?.total ?? 0)} জন`}
      fill
      onPull={signups.pull}
      head={<Renewing of={signups} />}
    >
      <ResponsiveCenter maxWidth={760} padding={16} grow>
        <Column gap={12} grow>
          <Text heading={2}>{asText(offer.title)}</Text>
          <DailyChart days={value?.reply.days ?? []} />
          <Row gap={8} wrap>
            <Button kind="outlined" fit icon={<Copy size={18} />} onPress={() => copy(false)}>
              সব নম্বর কপি
            </Button>
            <Button kind="outlined" fit icon={<Table size={18} />} onPress={() => copy(true)}>
              নাম+নম্বর কপি (Excel)
            </Button>
          </Row>
          <SearchField
            hint="নাম বা নম্বর দিয়ে খুঁজুন"
            value={search}
            onChange={setSearch}
            onSearch={find}
            trailing={<IconButton icon={<ArrowRight size={18} />} label="খুঁজুন" onPress={find} />}
          />
          <MarkLegend />
          <Loaded of={signups}>
            {({ rows, turn }) =>
              rows.length > 0 ? (
                <>
                  <LightList turn={turn}>
                    {rows.map((signup) => (
                      <SignupRow key={signup.id} signup={signup} />
                    ))}
                  </LightList>
                  <PagedFoot of={signups} more="আরও দেখুন" end={null} />
                </>
              ) : (
                <Empty>{filter.search ? 'এই নাম বা নম্বরে কেউ নেই' : 'এখনো কেউ নাম লেখাননি'}</Empty>
              )
            }
          </Loaded>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
