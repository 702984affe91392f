-- The standard keywords: the 14 groups of allergens that food labels in the EU have to set off, as
-- single words. They are an aid, and not legally complete.
--
-- Each language has a .csv file. Users' settings name keywords by their "id", so a number is never
-- changed or used again; a new word takes the next free one of its file. "allergen" only tells the
-- reader the group.
--
-- Some words are listed in a second form. Greek and French capitals drop their accents, and German
-- ones spell "ß" as "SS". A text's words end at "'" but not at "’", so "d’œuf" is a word of its own.

CREATE TABLE LANGUAGES (
  ID INTEGER PRIMARY KEY,
  LNG_ID INTEGER NOT NULL CHECK (LNG_ID = ID),
  LNG_SHORT TEXT NOT NULL UNIQUE,
  LNG_LONG TEXT NOT NULL);

CREATE TABLE ALLERGENS (
  ID INTEGER PRIMARY KEY,
  ALLERGENS_ID INTEGER NOT NULL UNIQUE,
  LANGUAGE_ID INTEGER NOT NULL REFERENCES LANGUAGES,
  KEYWORD TEXT NOT NULL,
  UNIQUE (LANGUAGE_ID, KEYWORD));

INSERT INTO LANGUAGES VALUES
  (1, 1, 'DA', 'Danish'),
  (2, 2, 'DE', 'German'),
  (3, 3, 'EL', 'Greek'),
  (4, 4, 'EN', 'English'),
  (5, 5, 'ES', 'Spanish'),
  (6, 6, 'FI', 'Finnish'),
  (7, 7, 'FR', 'French'),
  (8, 8, 'IT', 'Italian'),
  (9, 9, 'NL', 'Dutch'),
  (10, 10, 'PT', 'Portuguese'),
  (11, 11, 'SV', 'Swedish');

INSERT INTO ALLERGENS (ALLERGENS_ID, LANGUAGE_ID, KEYWORD)
SELECT id, 1, keyword FROM danish UNION ALL
SELECT id, 2, keyword FROM german UNION ALL
SELECT id, 3, keyword FROM greek UNION ALL
SELECT id, 4, keyword FROM english UNION ALL
SELECT id, 5, keyword FROM spanish UNION ALL
SELECT id, 6, keyword FROM finnish UNION ALL
SELECT id, 7, keyword FROM french UNION ALL
SELECT id, 8, keyword FROM italian UNION ALL
SELECT id, 9, keyword FROM dutch UNION ALL
SELECT id, 10, keyword FROM portuguese UNION ALL
SELECT id, 11, keyword FROM swedish;
