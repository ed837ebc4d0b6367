import { webOrigin } from '../api/backend_address';
import { openLink } from '../kit/layers/open_link';

/** Opens the page that shows teachers how scripts are checked. */
export const openTeacherGuide = (): void => openLink(`${webOrigin}/app/guide/teacher.html`);
