export { Figure as DeskFigure, Figures as DeskFigures } from '../../kit/look/figure';
