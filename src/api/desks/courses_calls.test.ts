import { testCalls } from '../scripted';
import { coursesCalls } from './courses_calls';

// biome-ignore format: one call a line
testCalls(coursesCalls, [
  ['GET /admin/courses', (api) => api.adminCourses(), []],
  ['POST /admin/courses {"title":"t","price":0}', (api) => api.adminCourseCreate({ title: 't', price: 0 })],
  ['PUT /admin/courses/5 {"badge":null}', (api) => api.adminCourseUpdate(5, { badge: null, bundle_of: undefined })],
  ['DELETE /admin/courses/5', (api) => api.adminCourseDelete(5), 'ok', undefined],
  ['POST /admin/courses/5/exams {"exam_id":9,"attach":true}', (api) => api.adminCourseSetExam(5, 9)],
  ['POST /admin/courses/5/exams {"exam_id":9,"attach":false}', (api) => api.adminCourseSetExam(5, 9, false)],

  ['GET /admin/courses/5/materials', (api) => api.adminCourseMaterials(5), []],
  ['POST /admin/courses/5/materials {"title":"t","folder_id":null}', (api) => api.adminCourseMaterialAdd(5, { title: 't', folder_id: null })],
  ['POST /admin/courses/5/materials/2 {"is_visible":false}', (api) => api.adminCourseMaterialUpdate(5, 2, { is_visible: false })],
  ['DELETE /admin/courses/5/materials/2', (api) => api.adminCourseMaterialDelete(5, 2), 'ok', undefined],
  ['POST /admin/courses/5/materials/2/move {"folder_id":null,"copy":false}', (api) => api.adminCourseMaterialMove(5, 2, { folderId: null, courseId: null, copy: false })],
  ['POST /admin/courses/5/materials/2/move {"folder_id":3,"course_id":6,"copy":true}', (api) => api.adminCourseMaterialMove(5, 2, { folderId: 3, courseId: 6, copy: true })],
  ['GET /admin/courses/5/material-folders', (api) => api.adminCourseMaterialFolders(5)],
  ['POST /admin/courses/5/material-folders {"name":"n"}', (api) => api.adminCourseMaterialFolderAdd(5, { name: 'n' })],
  ['POST /admin/courses/5/material-folders/3 {"plan_part":null}', (api) => api.adminCourseMaterialFolderUpdate(5, 3, { plan_part: null })],
  ['DELETE /admin/courses/5/material-folders/3', (api) => api.adminCourseMaterialFolderDelete(5, 3), 'ok', undefined],

  ['GET /admin/courses/5/asset/routine', (api) => api.adminCourseAssetRaw(5, 'routine')],
  ['POST /admin/courses/5/asset {"slot":"routine","type":"none"}', (api) => api.adminCourseAsset(5, 'routine', 'none')],
  ['POST /admin/courses/5/asset {"slot":"syllabus","type":"pdf","data":"JVBE","mime":"application/pdf"}', (api) => api.adminCourseAsset(5, 'syllabus', 'pdf', { mime: 'application/pdf', data: 'JVBE', text: null })],

  ['GET /admin/courses/5/syllabus-parts', (api) => api.adminSyllabusParts(5), []],
  ['POST /admin/courses/5/syllabus-parts {"title":"t","details_html":null}', (api) => api.adminSyllabusPartCreate(5, { title: 't', details_html: null })],
  ['PUT /admin/syllabus-parts/8 {"title":"t","details":null}', (api) => api.adminSyllabusPartUpdate(8, { title: 't', details: null })],
  ['DELETE /admin/syllabus-parts/8', (api) => api.adminSyllabusPartDelete(8), 'ok', undefined],

  ['GET /admin/courses/5/corrections', (api) => api.adminCourseCorrections(5), []],
  ['POST /admin/courses/5/corrections {"title":"t"}', (api) => api.adminCourseCorrectionSave(5, { title: 't' }, null)],
  ['POST /admin/courses/5/corrections/4 {"title":"t"}', (api) => api.adminCourseCorrectionSave(5, { title: 't' }, 4)],
  ['DELETE /admin/courses/5/corrections/4', (api) => api.adminCourseCorrectionDelete(5, 4), 'ok', undefined],

  ['GET /admin/course-purchases', (api) => api.adminCoursePurchases(), []],
  ['GET /admin/course-purchases?status=PENDING', (api) => api.adminCoursePurchases('PENDING'), []],
  ['POST /admin/course-purchases/7/decide {"approve":true,"amount":500}', (api) => api.adminDecideCoursePurchase(7, true, { amount: 500 }), 'ok', undefined],
  ['POST /admin/course-purchases/7/decide {"approve":false,"admin_note":"n"}', (api) => api.adminDecideCoursePurchase(7, false, { note: ' n ' }), 'ok', undefined],
  ['POST /admin/course-purchases/7/decide {"approve":false}', (api) => api.adminDecideCoursePurchase(7, false, { note: '  ', amount: null }), 'ok', undefined],
  ['POST /admin/course-purchases/7/seats {"count":2}', (api) => api.adminAddPurchaseSeats(7, 2)],
  ['POST /admin/course-purchases/7/seats {"count":1,"mobiles":["01"]}', (api) => api.adminAddPurchaseSeats(7, 1, ['01'])],
  ['GET /admin/seats/stranded', (api) => api.adminStrandedSeats()],
  ['POST /admin/course-seats/3 {"mobile":"01","release":false}', (api) => api.adminCourseSeatUpdate(3, { mobile: '01', release: false })],
  ['POST /admin/course-seats/3 {"release":true}', (api) => api.adminCourseSeatUpdate(3, { release: true })],
]);
