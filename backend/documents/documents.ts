/*
 * Answers what signed-in students ask of the library: all categories at once, one document, one
 * track's shelf or one folder. Everything is looked up through the open_library functions, so what
 * is closed is missing from lists and counts alike. documentReply gives documents the same shape
 * everywhere, and foldersOf supplies the folders with their totals both for plain categories and
 * for the tracks of a shelf. Nothing is stored here: counts and labels are worked out anew for
 * each request.
 */
import { ago } from '../../src/util/dates';
import { examState } from '../exams/exams';
import { CATEGORIES as EXAM_CATEGORIES } from '../exams/tracks';
import { recordById } from '../records';
import { family, signedIn } from '../request';
import type { World } from '../world';
import { CATEGORIES, type CategoryKey, type LibraryDocument, sizeKb } from './library';
import { openDocuments, openFolders, openTracks } from './open_library';

/** The library as students read it. */
export const documents = family();

documents.get('/documents', (c) => {
  signedIn(c);
  const { world } = c.var;
  return c.json(
    CATEGORIES.map(({ key, label, ...category }) => {
      // Documents that lie in open folders are among these too, and each names its folder by
      // folder_id, so the count covers the whole category.
      const items = openDocuments(world, ({ category }) => category === key);
      // Null asks for the folders that belong to no track; those of a shelf are counted per track.
      // Hidden folders are left out, so a list whose folders are all hidden stays a plain list.
      const folders = foldersOf(world, key, null);
      // A plain list until there are folders.
      const mode = category.mode === 'list' && folders.length > 0 ? 'folder' : category.mode;
      const corrections = mode === 'course' ? correctionReplies(world) : [];
      return {
        key,
        label,
        mode,
        count: items.length + corrections.length,
        items: items.map((document) => documentReply(world, document)),
        ...(mode === 'shelf' && { shelf: shelf(world, key) }),
        ...(mode === 'folder' && { folders }),
        ...(mode === 'course' && { corrections }),
      };
    }),
  );
});

documents.get('/documents/:id', (c) => {
  signedIn(c);
  const { world } = c.var;
  // Searching only the open documents makes a hidden one answer just like one that doesn't exist.
  const document = recordById(openDocuments(world), c.req.param('id'), 'নথিটি নেই।');
  const { label } = CATEGORIES.find(({ key }) => key === document.category)!;
  return c.json({
    ...documentReply(world, document),
    body: document.body,
    category_label: label,
  });
});

documents.get('/doc-tracks/:id', (c) => {
  signedIn(c);
  const { world } = c.var;
  const track = recordById(openTracks(world), c.req.param('id'), 'এই তাকটি নেই।');
  // The folders are those of the category asked for, while the archive count below covers the
  // track's exams whatever the category.
  const folders = foldersOf(world, c.req.query('category') ?? '', track.id);
  return c.json({
    folders,
    archive_count: archiveCount(world, track.id),
    total_pdf: folders.reduce((sum, { count }) => sum + count, 0),
  });
});

documents.get('/doc-folders/:id', (c) => {
  signedIn(c);
  const { world } = c.var;
  const { id } = recordById(openFolders(world), c.req.param('id'), 'ফোল্ডারটি নেই।');
  const items = openDocuments(world, ({ folderId }) => folderId === id);
  return c.json({ items: items.map((document) => documentReply(world, document)) });
});

/**
 * The time zone is fixed so that the day doesn't depend on where the server runs: 20:00 UTC is
 * already 02:00 of the next day in Dhaka.
 */
const day = new Intl.DateTimeFormat('bn-BD', { dateStyle: 'long', timeZone: 'Asia/Dhaka' });

/**
 * Lists carry only the first 90 characters of a body; the whole body comes with the single
 * document.
 */
const documentReply = (world: World, document: LibraryDocument) => ({
  id: document.id,
  kind: document.kind,
  title: document.title,
  description: document.description,
  preview: document.body.slice(0, 90),
  url: document.url,
  folder_id: document.folderId,
  has_file: document.file !== null,
  is_downloadable: document.isDownloadable,
  size_kb: sizeKb(document),
  pages: document.pages,
  views: document.views,
  downloads: document.downloads,
  date_label: day.format(document.createdAt),
  ago_label: ago(new Date(document.createdAt), new Date(world.now())),
});

/** What every course on sale has told its students. */
const correctionReplies = (world: World) => {
  const courses = new Map(world.courses.map((course) => [course.id, course]));
  const exams = new Map(world.exams.map(({ id, title }) => [id, title]));
  // A correction needs both its own visibility and an active course, so taking a course off sale
  // hides its corrections without changing them.
  return world.corrections
    .filter(({ courseId, isVisible }) => isVisible && courses.get(courseId)?.isActive)
    .toSorted((a, b) => b.at - a.at)
    .map(({ title, body, courseId, examId, at }) => ({
      title,
      body,
      course_title: courses.get(courseId)?.title,
      exam_title: exams.get(examId ?? 0) ?? '',
      date_label: day.format(at),
    }));
};

/**
 * The track is compared strictly: null finds only folders without a track, not the folders of
 * every track.
 */
function foldersOf(world: World, category: string, track: number | null) {
  const mine = openFolders(world).filter(
    (folder) => folder.category === category && folder.trackId === track,
  );
  return mine.map(({ id, name, description }) => {
    // Only open documents count, by the same test that /doc-folders/:id uses, so the number on a
    // folder matches the list inside it.
    const items = openDocuments(world, ({ folderId }) => folderId === id);
    // The documents come newest first, so items[0] dates the folder. An empty folder has no such
    // item, and its undefined label drops out of the JSON.
    return {
      id,
      name,
      description,
      count: items.length,
      views: items.reduce((sum, { views }) => sum + views, 0),
      updated_label: items[0] && ago(new Date(items[0].createdAt), new Date(world.now())),
    };
  });
}

/**
 * The state of an exam is asked for the present moment, so this number can grow without any change
 * to the exams.
 */
const archiveCount = (world: World, track: number): number =>
  world.exams.filter(
    (exam) => exam.trackId === track && examState(exam, world.now()) === 'ARCHIVED',
  ).length;

/** The tracks of every category of exams, with what stands there for each. */
const shelf = (world: World, category: CategoryKey) =>
  EXAM_CATEGORIES.map(({ slug, name }) => ({
    name,
    tracks: openTracks(world)
      .filter((track) => track.category === slug)
      .map((track) => ({
        id: track.id,
        name: track.name,
        is_locked: track.isLocked,
        pdf_count: foldersOf(world, category, track.id).reduce((sum, { count }) => sum + count, 0),
        archive_count: archiveCount(world, track.id),
      })),
  }));
