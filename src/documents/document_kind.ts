import { FileText, Image, Link, type LucideIcon, NotepadText } from 'lucide-react';
import type { Colour } from '../kit/look/box';
import type { RecordMap } from '../util/parse';

interface DocumentKind {
  name: string;
  icon: LucideIcon;
  color: Colour;
}

/** How a document's kind looks in lists. Every other file counts as a PDF. */
export function documentKind({ kind }: RecordMap): DocumentKind {
  switch (kind) {
    case 'text':
      return { name: 'পোস্ট', icon: NotepadText, color: 'brand' };
    case 'image':
      return { name: 'ছবি', icon: Image, color: 'teal' };
    case 'link':
      return { name: 'লিংক', icon: Link, color: 'gold' };
    default:
      return { name: 'PDF', icon: FileText, color: 'red' };
  }
}
