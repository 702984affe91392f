-- The accessories, and the limits of their settings. Documents store the keys of OPTIONS.

-- The dialogs that fit options hide row 9.
INSERT INTO OPTION_FAMILY VALUES
  (1, 0, 'Tear-off', 'options/tear_off'),
  (2, 1, 'Peel-off', 'options/peel_off'),
  (3, 2, 'Cutter', 'options/cutter'),
  (4, 3, 'Applicator', 'options/applicator'),
  (5, 4, 'Ribbon saver', 'options/ribbon_saver'),
  (6, 5, 'Rewinder', 'options/rewinder'),
  (7, 6, 'Barcode verifier', 'options/verifier'),
  (8, 7, 'Pause adapter', 'options/pause'),
  (9, 8, 'Miscellaneous', 'options/panel'),
  (10, 9, 'Perforator', 'options/perforator'),
  (11, 10, 'Dispensing module', 'options/dispenser'),
  (12, 11, 'Laser peripheral', 'options/label_marker'),
  (13, 12, 'Fibre laser peripheral', 'options/panel+badges/laser'),
  (14, 13, 'Diode-pumped laser peripheral', 'options/pause+badges/laser'),
  (15, 14, 'Belt applicator', 'options/belt'),
  (16, 15, 'Laser enclosure', 'options/enclosure');

INSERT INTO OPTIONS VALUES
  (101, 1, 'Tear-off edge', 'OP-0101', 1, 'models/desktop+options/tear_off'),
  (102, 2, 'Peel-off unit', 'OP-0102', 1, 'models/industrial+options/peel_off'),
  (103, 3, 'Cutter', 'OP-0103', 0, 'models/industrial+options/cutter'),
  (105, 10, 'Perforating cutter', 'OP-0105', 0, 'models/industrial+options/perforator'),
  (106, 4, 'Tamp applicator', 'OP-0106', 0, 'models/module+options/applicator'),
  (107, 4, 'Blow applicator', 'OP-0107', 0, 'models/module+options/blower'),
  (108, 15, 'Belt applicator', 'OP-0108', 0, 'models/module+options/belt'),
  (109, 7, 'Barcode verifier', 'OP-0109', 0, 'models/industrial+options/verifier'),
  (110, 5, 'Ribbon saver', 'OP-0110', 1, 'models/industrial+options/ribbon_saver'),
  (111, 6, 'External rewinder', 'OP-0111', 0, 'models/industrial+options/rewinder'),
  (112, 8, 'Pause adapter', 'OP-0112', 0, 'models/industrial+options/pause'),
  (113, 11, 'Dispensing module', 'OP-0113', 0, 'models/industrial+options/dispenser'),
  (114, 9, 'External operating panel', 'OP-0114', 0, 'models/industrial+options/panel'),
  (123, 12, 'Label marker', 'OP-0123', 0, 'models/fibre_laser+options/label_marker'),
  (168, 16, 'Kelm M enclosure', 'OP-0168', 0, 'models/fibre_laser+options/enclosure'),
  (169, 16, 'Kelm Basic enclosure', 'OP-0169', 0, 'models/fibre_laser+options/enclosure'),
  (170, 16, 'Kelm 1 enclosure', 'OP-0170', 0, 'models/fibre_laser+options/enclosure'),
  (176, 16, 'Kelm 2 enclosure', 'OP-0176', 0, 'models/fibre_laser+options/enclosure'),
  (182, 16, 'Kelm Plus M enclosure', 'OP-0182', 0, 'models/fibre_laser+options/enclosure');

-- Each setting of option_settings.csv becomes four properties of its family.
CREATE TEMP VIEW SETTING_VALUES (FAMILY, NAME, VALUE) AS
  SELECT family, setting || ' default', usual FROM OPTION_SETTINGS UNION ALL
  SELECT family, setting || ' min', least FROM OPTION_SETTINGS UNION ALL
  SELECT family, setting || ' max', most FROM OPTION_SETTINGS UNION ALL
  SELECT family, setting || ' step', step FROM OPTION_SETTINGS WHERE step <> '';

INSERT INTO PROPERTY (PROPERTY_NAME) SELECT DISTINCT NAME FROM SETTING_VALUES;

INSERT INTO OPTION_PROPERTIES
  SELECT (SELECT ID FROM OPTION_FAMILY WHERE FAMILY_NAME = FAMILY), PROPERTY.ID, VALUE
  FROM SETTING_VALUES JOIN PROPERTY ON PROPERTY_NAME = NAME;
