/*
 * Serves the public page of an offer and takes the sign-ups posted from it. Both requests build
 * their answer in the same frame; the offer's status decides whether the form, a closing note or a
 * cancellation is shown. Each visit also stores the address the service was reached by, which
 * links built outside a request rely on.
 */
import { html } from 'hono/html';
import { ascii } from '../../src/util/digits';
import { contactOf } from '../accounts/people';
import { momentLabel } from '../labels';
import { recordById } from '../records';
import { type Asked, family, text } from '../request';
import { type Offer, startOf } from './offers';
import { signUp } from './signups';

/** The page that is shown to everybody, where people say that they want to sit the exam. */
export const offerPage = family();

/** Where the service is reached from outside; links in messages need it too. */
function addressIn(c: Asked): string {
  c.var.world.offerAddress = new URL(c.req.url).origin;
  return c.var.world.offerAddress;
}

export const pageAddress = (c: Asked, { id }: Offer): string =>
  `${addressIn(c)}/api/exam-offers/${id}/page`;

const offerIn = (c: Asked, id: string) => recordById(c.var.world.offers, id, 'এই পাতাটি আর নেই।');

offerPage.get('/exam-offers/:id/page', (c) => c.html(page(c, offerIn(c, c.req.param('id')))));

offerPage.post('/exam-offers/:id/page', async (c) => {
  const offer = offerIn(c, c.req.param('id'));
  // Called for what it stores: the links sent later need the address.
  addressIn(c);
  // Somebody may still have the form open after the offer has closed; they get the current page
  // and are not signed up.
  if (offer.status !== 'OPEN') return c.html(page(c, offer));
  const sent = await c.req.parseBody();
  const name = text(sent.name).trim().slice(0, 80);
  // Bengali digits become ASCII before the number is brought to its usual form, so "+880
  // 1711-111111" and "০১৭১১১১১১১১" both end up as 01711111111.
  const mobile = contactOf(ascii(text(sent.mobile)));
  if (!name || !/^01\d{9}$/.test(mobile)) {
    return c.html(page(c, offer, 'নাম আর ১১ অঙ্কের মোবাইল নম্বর দিন।'), 422);
  }
  signUp(c.var.world, offer, { name, mobile, source: c.req.query('fbclid') ? 'Facebook' : null });
  return c.html(
    frame(offer, html`<p role="status">নাম লেখা হয়েছে ✓ পরীক্ষার আগে আপনার নম্বরে লিংক যাবে।</p>`),
  );
});

type Html = ReturnType<typeof html>;

function page(c: Asked, offer: Offer, fault = '') {
  const start = startOf(c.var.world, offer);
  // A cancelled offer shows neither date nor gift, while a closed one keeps them and loses only
  // the form.
  if (offer.status === 'CANCELLED') return frame(offer, html`<p>এই পরীক্ষাটি হচ্ছে না</p>`);
  return frame(
    offer,
    html`
      ${start !== null && html`<p>পরীক্ষা: ${momentLabel(start)}</p>`}
      ${offer.gift && html`<p class="gift">🎁 ${offer.gift}</p>`}
      ${offer.details && html`<p>${offer.details}</p>`}
      ${offer.status === 'CLOSED' ? html`<p>নাম নেওয়া শেষ হয়েছে।</p>` : form(fault)}
    `,
  );
}

/**
 * Without an action the form posts to the address it was opened at, query included, so fbclid is
 * still there when the source is noted.
 */
const form = (fault: string) => html`
  <form method="post">
    <label>নাম <input name="name" required maxlength="80" autocomplete="name" /></label>
    <label>মোবাইল নম্বর <input name="mobile" required inputmode="tel" autocomplete="tel" /></label>
    ${fault && html`<p role="alert">${fault}</p>`}
    <button>আমি পরীক্ষা দিতে চাই</button>
  </form>
`;

/**
 * The html helper escapes plain strings such as the title, while content made by the helper goes
 * in as markup.
 */
const frame = (offer: Offer, content: Html | Promise<Html>) => html`<!doctype html>
  <html lang="bn">
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>${offer.title}</title>
    <style>
      body { max-width: 30rem; margin: auto; padding: 1.5rem; font: 1rem/1.6 sans-serif; }
      p { white-space: pre-wrap; }
      .gift { padding: 0.75rem; border-radius: 0.5rem; background: #fbf3e1; }
      form, label { display: grid; gap: 0.75rem; }
      input, button { padding: 0.75rem; font: inherit; }
    </style>
    <h1>${offer.title}</h1>
    ${content}
  </html>`;
