import { Tab, Tabs, useTheme } from '@mui/material';
import { readable } from '#/res/res_theme';

type Props<T extends string> = {
  tabs: readonly (readonly [value: T, text: string])[];
  selected: T;
  onSelected: (tab: T) => void;
  /** The page's colour; the theme's main colour unless given. */
  color?: string;
  /** What stays in sight above them, in pixels. */
  top?: number | string;
};

/** Tabs with a rounded bar below the selected one. They stay in sight while the page scrolls. */
export function TabBar<T extends string>({ tabs, selected, onSelected, color, top = 0 }: Props<T>) {
  const theme = useTheme();
  const main = color ?? theme.palette.primary.main;
  return (
    <Tabs
      value={selected}
      onChange={(_, tab: T) => onSelected(tab)}
      variant="scrollable"
      scrollButtons={false}
      slotProps={{ indicator: { sx: MD2Indicator(main) } }}
      sx={{
        position: 'sticky',
        top,
        zIndex: 2,
        minHeight: 50,
        bgcolor: 'background.default',
        borderBottom: 1,
        borderColor: 'divider',
      }}
    >
      {tabs.map(([value, text]) => (
        <Tab
          key={value}
          value={value}
          label={text}
          // Another tap leads back to the start of it.
          onClick={() => value === selected && onSelected(value)}
          sx={{
            flexGrow: 1,
            minHeight: 50,
            minWidth: 72,
            maxWidth: 'none',
            textTransform: 'none',
            '&.Mui-selected': { color: readable(theme, main) },
          }}
        />
      ))}
    </Tabs>
  );
}

/** The bar ends a little before the tab's edges. */
const MD2Indicator = (color: string) => ({
  height: 4,
  bgcolor: 'transparent',
  '&::after': {
    content: '""',
    position: 'absolute',
    inset: '0 6px',
    borderRadius: '8px 8px 0 0',
    bgcolor: color,
  },
});
