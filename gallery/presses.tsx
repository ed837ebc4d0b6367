/*
 * Shows how presses behave on cards that hold buttons of their own and that move while they are in
 * use. A press on a card opens it, a long press adds it to the chosen ones or takes it out, and
 * the buttons inside remove the card. The news card comes in above the list after a delay and
 * pushes the rest down, and removed cards pull the later ones up.
 */
import { Minus, Plus, Trash2 } from 'lucide-react';
import { useState } from 'react';
import { showSnack } from '../src/kit/layers/messenger';
import { Button, IconButton, Pressable } from '../src/kit/look/button';
import { Card, Row } from '../src/kit/look/layout';
import { Text } from '../src/kit/look/text';
import { bn } from '../src/util/digits';
import { Section } from './section';

const wait = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));

/** What moves under a finger takes no press, and a long one selects. */
export function Presses() {
  // The names serve as React keys and as the identity for choosing and removing, so they must
  // differ.
  const [names, setNames] = useState(['মিতু', 'রাশেদ', 'শিউলি', 'তানিয়া']);
  const [chosen, setChosen] = useState<string[]>([]);
  // One press on plus goes from one digit to two, which changes the width of the text between the
  // buttons.
  const [copies, setCopies] = useState(9);
  const [isOn, setIsOn] = useState(false);
  const [hasNews, setHasNews] = useState(false);
  // Filters the list as it is when the update runs. Approval removes its card after a wait, and a
  // list captured before it would bring back cards removed meanwhile.
  const remove = (name: string) => setNames((now) => now.filter((other) => other !== name));
  const choose = (name: string) =>
    setChosen((now) =>
      now.includes(name) ? now.filter((other) => other !== name) : [...now, name],
    );
  return (
    <Section title="Presses">
      <Row gap={8} wrap>
        <Button
          fit
          small
          onPress={() => {
            // The second of delay leaves time to put a finger on something below before it moves.
            setTimeout(() => setHasNews(!hasNews), 1000);
          }}
        >
          একটু পরে খবর
        </Button>
        <Button fit small onPress={() => setIsOn(!isOn)}>
          {isOn ? 'বন্ধ করুন' : 'চালু করুন'}
        </Button>
        <Text>{isOn ? 'চালু আছে' : 'চালু নেই'}</Text>
      </Row>
      <Row gap={4}>
        <IconButton icon={<Minus />} label="একটা কম" onPress={() => setCopies(copies - 1)} />
        <Text>{`${bn(copies)} কপি`}</Text>
        <IconButton icon={<Plus />} label="একটা বেশি" onPress={() => setCopies(copies + 1)} />
      </Row>
      {hasNews && <Card background="teal-wash">নতুন খবর এসেছে, নিচের সব একটু নেমে গেল।</Card>}
      {names.map((name) => (
        <Pressable
          key={name}
          data-key="press-card"
          onPress={() => showSnack(`${name} খুলল`)}
          onLongPress={() => choose(name)}
          pressed={chosen.includes(name)}
          background={chosen.includes(name) ? 'teal-wash' : undefined}
          padding={12}
          border="hairline"
          radius={10}
        >
          <Row gap={8}>
            <Text grow>{name}</Text>
            <Button
              fit
              small
              onPress={async () => {
                // The handler's promise stays pending for these 300 milliseconds, and the card
                // leaves after that.
                await wait(300);
                remove(name);
              }}
            >
              অনুমোদন
            </Button>
            <IconButton icon={<Trash2 />} label="বাদ দিন" onPress={() => remove(name)} />
          </Row>
        </Pressable>
      ))}
    </Section>
  );
}
