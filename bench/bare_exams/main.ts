/** Asks for what the home's first exam card shows, and shows that it is there. */
async function showExam(): Promise<void> {
  const reply = await fetch('/api/exam-events/hub', {
    headers: { Authorization: `Bearer ${localStorage.getItem('secure:token')}` },
  });
  const { running } = await reply.json();
  const card = document.createElement('p');
  card.className = 'exams';
  card.textContent = running[0].title;
  document.body.append(card);
}

void showExam();
