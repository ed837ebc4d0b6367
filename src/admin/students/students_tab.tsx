/*
 * Shows the list of students one page at a time, with the search bar above and a pager below. A
 * single state object holds the text, filter, order and page number, and the load depends on it.
 * The search bar and the pager both change that object through the same function, which leads to a
 * new load and new rows. A row opens the student's profile on the surrounding page stack.
 */
import { useState } from 'react';
import { StudentsDeskApi } from '../../api/desks/students_calls';
import { needList, needNumber } from '../../api/shape';
import { Column, ResponsiveCenter } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { Loaded, useLoad } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { asRecords } from '../../util/parse';
import { openStudentProfile } from '../shared/accounts/student_profile_button';
import { Pager } from '../shared/pager';
import { StudentRow } from './student_row';
import { StudentSearch } from './student_search';

/** Everybody with an account, page by page, as searched, filtered and sorted. */
export function AdminStudentsTab() {
  const page = usePage();
  // Filter and sort must be values that StudentSearch offers, and pages count from 1.
  const [asked, setAsked] = useState({ q: '', filter: 'all', sort: 'recent', page: 1 });
  const students = useLoad(
    async () => {
      // The order is a separate argument of the call; the text, filter and page travel together.
      const { sort, ...search } = asked;
      // Missing fields have defaults: no rows, a total of 0 and a last page of 1, which also hides
      // the pager.
      const reply = await StudentsDeskApi.adminStudents(sort, search);
      return {
        rows: asRecords(needList(reply.data ?? [], 'data')),
        total: Math.trunc(needNumber(reply.total ?? 0, 'total')),
        last: Math.trunc(needNumber(reply.last_page ?? 1, 'last_page')),
      };
    },
    [asked],
    { again: 'visit' },
  );
  // Every change goes through here with a complete new object, never with only the changed part.
  const ask = students.choosing(asked, setAsked);
  // A search goes back to page 1, since the old page may not exist in the new result: on page 4,
  // choosing 'paid' gives page 1 of those who paid. Keys that the search leaves out keep their
  // former values through the spread. Turning a page changes only the number. Pulling is offered
  // only once there is a value.
  return (
    <Page
      embedded
      fill
      head={
        <StudentSearch {...asked} onSearch={(search) => ask({ ...asked, ...search, page: 1 })} />
      }
      onPull={students.value && students.pull}
    >
      <Loaded of={students} retry={false}>
        {({ rows, total, last }) => (
          <ResponsiveCenter maxWidth={1000} padding={[10, 16, 16, 16]}>
            <Column gap={8}>
              <Text note>
                {`${bn(total)} জন শিক্ষার্থী${last > 1 ? ` · পাতা ${bn(asked.page)}/${bn(last)}` : ''}`}
              </Text>
              <Cards gap={8}>
                {rows.map((student) => (
                  <StudentRow
                    key={student.id}
                    student={student}
                    onOpen={() => openStudentProfile(page, student.id)}
                  />
                ))}
              </Cards>
              {last > 1 && (
                <Pager
                  at={asked.page}
                  last={last}
                  onTurn={(page) => ask({ ...asked, page })}
                  back="আগের ৩০ জন"
                  on="পরের ৩০ জন"
                >
                  {`${bn(asked.page)} / ${bn(last)}`}
                </Pager>
              )}
            </Column>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}
