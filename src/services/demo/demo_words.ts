/** Parts of the names of invented games, people and companies. */
export const things = [
  'Ferry',
  'Orchard',
  'Beehive',
  'Tollgate',
  'Teapot',
  'Observatory',
  'Windmill',
  'Staircase',
  'Almanac',
  'Greenhouse',
  'Lighthouse',
  'Bakery',
  'Carousel',
  'Aqueduct',
  'Bell Tower',
  'Night Train',
  'Puppet Stage',
  'Glass Bridge',
  'Weather Station',
  'Fog Market',
  'Herb Garden',
  'Letterbox',
];

/**
 * Used before a place, as in `Ferrymen of Tarnwick`, and after a mood or a thing, so plurals
 * without an article fit. Names are drawn by position: moving or adding an entry changes the
 * invented log.
 */
export const guilds = [
  'Beekeepers',
  'Ferrymen',
  'Mapmakers',
  'Lamplighters',
  'Cloud Shepherds',
  'Clockmenders',
  'Tea Smugglers',
  'Kite Makers',
  'Stargazers',
  'Cheesemongers',
  'Bridge Builders',
  'Moth Collectors',
  'Rain Merchants',
  'Snail Riders',
  'Chimney Foxes',
  'Paper Knights',
  'Ink Witches',
  'River Pilots',
  'Gravel Giants',
  'Button Thieves',
  'Honey Badgers & Co.',
  'Umbrella Pirates',
];

/**
 * Stands after `of` and also in front of a colon, as in `Tarnwick: Teapot`. A word listed twice
 * could give two games the same name, since entries are told apart by position only.
 */
export const places = [
  'Quillmoor',
  'Tarnwick',
  'Obbelune',
  'Brackenfurt',
  'Sankt Möhl',
  'Vellisande',
  'Port Umbry',
  'Kesselrook',
  'Irrawen',
  'Domblerough',
  'Färrholm',
  'Castigny-sous-Lune',
  'Yarrowgate',
  'Ploverton',
  'Zembrika',
  'Old Hattering',
  'Noctavia',
  "Widow's Elbow",
];

/**
 * The article comes from the template, as in `The Velvet Teapot`, so none belongs here.
 */
export const moods = [
  'Borrowed',
  'Sleepless',
  'Salted',
  'Velvet',
  'Mossy',
  'Tidal',
  'Unfinished',
  'Whispering',
  'Upside-Down',
  'Seventh',
  'Copper',
  'Drowsy',
  'Wandering',
  'Thundering',
  'Forgetful',
  'Marzipan',
  'Patchwork',
  'Invisible',
];

export const expansionNames = [
  'Winter Guests',
  'A Fifth Chair',
  'Rumours and Receipts',
  'The Long Way Home',
  'Harvest Feast',
  'Stray Cats',
  'Under the Floorboards',
];

/**
 * Combined freely with the 11 last names, which makes 132 people. Nothing prevents a repeat, so
 * one person can have several games.
 */
export const firstNames = [
  'Ottoline',
  'Bram',
  'Ysolde',
  'Tavi',
  'Marisella',
  'Corvin',
  'Juniper',
  'Anselm',
  'Philippa',
  'Rurik',
  'Odalys',
  'Zbyszko',
];

export const lastNames = [
  'Quennerly',
  'Vantongeloo',
  'Marchetrou',
  'Silberquast',
  'Okonjwe-Lind',
  'Pettiford-Ruiz',
  'Drosselbart',
  'Hakkaranta',
  'Brindlewood',
  'Castelmoro',
  'Ñandúbay',
];

export const companies = [
  'Three Left Boots',
  'Kettle & Crow',
  'Papierdrache',
  'Second Breakfast Games House',
  'Studio Hérisson Bleu',
  'Wobbly Table Press',
  'Lucky Thirteen Workshop',
  'Nine Teaspoons',
];

export const mechanics = [
  'Area Majority / Influence',
  'Auction / Bidding',
  'Cooperative Game',
  'Deck, Bag, and Pool Building',
  'Dice Rolling',
  'Hand Management',
  'Memory',
  'Open Drafting',
  'Pattern Building',
  'Push Your Luck',
  'Semi-Cooperative Game',
  'Set Collection',
  'Simultaneous Action Selection',
  'Tile Placement',
  'Trick-taking',
  'Worker Placement',
];

export const honors = [
  'Golden Pawn Winner',
  'Golden Pawn Nominee',
  'Kitchen Table Game of the Year',
];

/**
 * The position decides the id and with it the regulars. A sixth place would seat the players 17 to
 * 24, the last there are; a seventh would reach past them, to the ids of the two nameless players
 * and beyond.
 */
export const locations = ['Home', "Nora's place", 'The Dice Cellar', 'Café Würfel', 'Summer cabin'];

/**
 * About one play in five gets one of these as its note, line breaks included.
 */
export const playComments = [
  'So close! One more round would have turned it.',
  'First game with the expansion.\nWe forgot the market phase until round three.',
  'Rematch next week.',
  'The dice hated everyone equally.',
  'Taught the game in ten minutes.',
];

/** The people of an invented log; the first one is the owner of the device. */
export const players = [
  'Robin',
  'Nora',
  'Alex',
  'Tomasz',
  'Mireille',
  'Jörg',
  'Priya',
  'Lucía',
  'Sven',
  'Aiko',
  'Giulia',
  'Marek',
  'Ingrid',
  'Tiago',
  'Hannah',
  'Yusuf',
  'Chloé',
  'Bartosz',
  'Femke',
  'Dmitri',
  'Rosa',
  'Elliot',
  'Saskia',
  'Old Ben',
];

/**
 * One or two different tags are joined with a comma, as in `rematch,teaching`, so a tag must not
 * contain one itself.
 */
export const playTags = ['first play', 'rematch', 'teaching', 'tournament', 'with kids'];
