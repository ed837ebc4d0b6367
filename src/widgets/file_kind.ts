import { FileText, Image, Link, type LucideIcon, NotepadText } from 'lucide-react';
import type { Color } from '../kit/look/box';
import type { JsonMap } from '../util/parse';

interface FileKind {
  name: string;
  icon: LucideIcon;
  color: Color;
}

/** What a file of the library or of a course is, and how that looks. Every other kind counts as a PDF. */
export function fileKind({ kind }: JsonMap): FileKind {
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
