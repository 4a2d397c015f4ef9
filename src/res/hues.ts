/** The palette that all colours of the application come from, in the shades that it uses. */
export type Hue = Readonly<{ 500: string; 800: string }>;

export const amber = { 500: '#ffc107', 700: '#ffa000', 800: '#ff8f00' };
export const blue = { 500: '#2196f3', 800: '#1565c0' };
export const blueGrey = { 800: '#37474f' };
export const brown = { 500: '#795548' };
export const cyan = { 500: '#00bcd4', 800: '#00838f' };
export const deepOrange = { 500: '#ff5722', 700: '#e64a19' };
export const deepPurple = { 500: '#673ab7' };
export const green = { 500: '#4caf50', 700: '#388e3c', 800: '#2e7d32' };
export const grey = {
  50: '#fafafa',
  300: '#e0e0e0',
  400: '#bdbdbd',
  500: '#9e9e9e',
  600: '#757575',
  700: '#616161',
  800: '#424242',
};
export const indigo = { 500: '#3f51b5', 800: '#283593' };
export const lightGreen = { 400: '#9ccc65' };
export const lime = { 500: '#cddc39' };
export const orange = { 500: '#ff9800', 600: '#fb8c00', 800: '#ef6c00' };
export const pink = { 500: '#e91e63', 800: '#ad1457' };
export const purple = { 500: '#9c27b0', 800: '#6a1b9a' };
export const red = { 500: '#f44336', 600: '#e53935', 700: '#d32f2f', 800: '#c62828' };
export const teal = { 500: '#009688', 800: '#00695c' };
export const yellow = { 500: '#ffeb3b', 600: '#fdd835' };
