/*
 * Lists the whole question bank page by page, with search, filters and a selection whose questions
 * can be given a topic together. A change of search or filter goes through `narrow`, which sets
 * the filter that `usePaged` loads by. The selection doubles as the mode: while it is null a press
 * opens the editor, otherwise a press selects or deselects.
 */
import { Folder } from 'lucide-react';
import { useState } from 'react';
import {
  type BankFilter,
  QUESTIONS_PER_PAGE,
  QuestionsDeskApi,
} from '../../../api/desks/questions_calls';
import { Button } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { LightList } from '../../../kit/page/light_list';
import { Loaded } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { PagedFoot } from '../../../kit/page/paged_foot';
import { usePaged } from '../../../kit/page/use_paged';
import { asText, type RecordMap } from '../../../util/parse';
import { QuestionEditScreen } from '../../pages';
import { readQuestions } from '../list/question_page';
import { type Selection, toggled, withAll } from '../list/selection';
import { SelectionBar } from '../list/selection_bar';
import { questionReader, WHOLE_BANK } from '../question/question_reader';
import { fileQuestions } from '../topics/file_questions';
import { Taxonomy } from '../topics/taxonomy';
import { BankFilters } from './bank_filters';
import { BankHead } from './bank_head';
import { QuestionBankCard } from './question_bank_card';

/** Every question that there is, to be found, mended and given other topics. */
export function QuestionBankTab() {
  const page = usePage();
  const [filter, setFilter] = useState(WHOLE_BANK);
  // What is typed, kept apart from `filter.search` so that typing loads nothing; `narrow` carries
  // it over.
  const [search, setSearch] = useState('');
  /** The selected questions; null while questions are opened by a press, not selected. */
  const [selected, setSelected] = useState<Selection | null>(null);
  const questions = usePaged(askBank, filter, {
    idOf: ({ id }: RecordMap) => id,
    // Loaded anew only when the page is opened again: whoever looks at one question after the other finds the
    // list as it was.
    again: 'visit',
  });
  // Empty until the first load; selecting all and finding a question's page both work on these
  // loaded rows.
  const rows = questions.value?.rows ?? [];

  // Merges in this order: the present filter, the typed text, then the change. Choosing a subject
  // therefore also applies text that was typed but not yet searched for. The selection isn't
  // touched, so it lasts from one search to the next.
  const narrow = (change: Partial<BankFilter> = {}) =>
    questions.choosing(filter, setFilter)({ ...filter, search, ...change });
  // A long press starts the selection, as null counts as an empty set here: 7 pressed long gives
  // {7}. Pressing 7 again leaves nothing, so the state goes back to null and the next press opens
  // a question. Only the head's button makes an empty selection that keeps the mode on.
  const toggle = (id: number) => {
    const next = toggled(selected ?? new Set(), id);
    setSelected(next.size > 0 ? next : null);
  };
  const edit = (question: RecordMap) => {
    // The page, counted from 1, that the question was loaded with. If a page had 20 questions, the
    // row at index 45 would be on page floor(45 / 20) + 1 = 3. The question must be the very
    // object from `rows`, since `indexOf` compares by identity.
    const at = Math.floor(rows.indexOf(question) / QUESTIONS_PER_PAGE.bank) + 1;
    // The editor gets a way to ask for just that page again, with the filter that was in force
    // when the question was opened.
    const read = questionReader(question, async () => {
      const { data } = await QuestionsDeskApi.adminQuestions(filter, at);
      return data;
    });
    // Nothing waits for the editor's result: a question is opened only while `selected` is null,
    // so there is no selection to correct afterwards.
    void page.push(<QuestionEditScreen question={question} read={read} />);
  };
  const file = async () => {
    // Runs with at least one id, as the bar with its button appears only then. Unless the filing
    // reports success, the selection stays, so it can be tried again without choosing anew.
    const isFiled = await fileQuestions(page, [...(selected ?? [])], 'অধ্যায় বসানো হয়েছে');
    if (isFiled) setSelected(null);
  };

  return (
    <Page
      embedded
      fill
      onPull={questions.pull}
      head={
        <BankHead
          of={questions}
          search={search}
          onType={setSearch}
          onSearch={() => narrow()}
          isSelecting={selected !== null}
          onSelect={(on) => setSelected(on ? new Set() : null)}
          onSelectAll={() => setSelected(withAll(selected ?? new Set(), rows))}
        />
      }
      foot={
        selected &&
        selected.size > 0 && (
          <SelectionBar count={selected.size} maxWidth={820} onClear={() => setSelected(null)}>
            <Button
              kind="gold"
              fit
              small
              icon={<Folder size={18} />}
              disabled={questions.busy}
              onPress={file}
            >
              অধ্যায় বসাও
            </Button>
          </SelectionBar>
        )
      }
    >
      <ResponsiveCenter maxWidth={820} padding={[14, 16, 16, 16]} grow>
        <Column gap={12} grow>
          <BankFilters filter={filter} isSelecting={selected !== null} onChange={narrow} />
          <Loaded of={questions}>
            {({ rows, turn }) =>
              rows.length > 0 ? (
                <>
                  <LightList turn={turn}>
                    {rows.map((question) => (
                      <QuestionBankCard
                        key={question.id}
                        question={question}
                        isSelected={selected?.has(question.id)}
                        onPress={() => (selected ? toggle(question.id) : edit(question))}
                        onLongPress={() => toggle(question.id)}
                      />
                    ))}
                  </LightList>
                  <PagedFoot of={questions} />
                </>
              ) : (
                <Empty>কোনো প্রশ্ন পাওয়া যায়নি</Empty>
              )
            }
          </Loaded>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

/** Loads a page of the bank, after the list of subjects: its filter stands above the questions. */
async function askBank(page: number, filter: BankFilter) {
  // Waited for first, so a failure here ends the load before any questions are asked for.
  // `BankFilters` reads the subjects from `Taxonomy` itself, which is why the result isn't used.
  await Taxonomy.any();
  const reply = await QuestionsDeskApi.adminQuestions(filter, page);
  return readQuestions(reply, ({ stem }) => [asText(stem)]);
}
