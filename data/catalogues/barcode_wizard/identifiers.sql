-- In both tables of identifiers "min" is "=" for a fixed length and "-" for no lower limit. "form"
-- is N for digits, C for digits that end in a check digit, A for letters and X for any characters.
-- Application identifiers stand in parentheses, which keep their leading zeros. Where the GS1
-- encoder takes less than the standard allows, its limit stands here.

INSERT INTO BARCODE_AI
SELECT rowid, rowid, trim(ai, '()'), title, description,
       CASE WHEN min IN ('=', '-') THEN NULL ELSE min END, max, min = '=',
       substr(ai, 2, 2) NOT IN ('00', '01', '02', '11', '12', '13', '15', '16', '17', '20', '31',
                                '32', '33', '34', '35', '36', '41'),
       form IN ('N', 'C'), CASE form WHEN 'C' THEN 'MOD10' ELSE '' END, ai LIKE '%x)', NULL
FROM application_identifiers;

INSERT INTO BARCODE_DI
SELECT rowid, rowid, di, title, description,
       CASE WHEN min IN ('=', '-') THEN NULL ELSE min END, max, min = '=', form = 'N', form = 'A',
       NULL
FROM data_identifiers;
