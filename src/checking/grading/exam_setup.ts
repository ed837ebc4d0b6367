import { asFlag, asInt, asList, isMap, type JsonMap } from '../../util/parse';

/** How the scripts of an exam are marked, and what there is to read beside them. */
export interface ExamSetup {
  /** Whole scripts are marked, not single answers only. */
  byScript: boolean;
  /** Each script gets one total. */
  byTotal: boolean;
  canAnnotate: boolean;
  paper: readonly JsonMap[];
  answerPaper: readonly JsonMap[];
  /** What has been given to this teacher by name; none where all share the queue. */
  mine: JsonMap | null;
  meId: number | null;
}

/** From an exam's statistics, as they come when the screen opens. */
export const readSetup = (stats: JsonMap): ExamSetup => ({
  byScript: asFlag(stats.script_mode),
  byTotal: asFlag(stats.script_mode) && asFlag(stats.total_mode),
  canAnnotate: asFlag(stats.can_annotate),
  paper: asList(stats.paper).filter(isMap),
  answerPaper: asList(stats.answer_paper).filter(isMap),
  mine: isMap(stats.mine) ? stats.mine : null,
  meId: readMe(stats),
});

/** The signed-in teacher's id; only a number counts. */
export const readMe = ({ me_id: id }: JsonMap): number | null =>
  typeof id === 'number' ? asInt(id) : null;

export const NO_SETUP: ExamSetup = readSetup({});
