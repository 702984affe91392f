-- The label printers. PRINTERS holds the rows of data/printers/models.csv with the limits of their
-- base models, and PRINTER_SPEEDS their speeds, so that designer and driver cannot disagree.

INSERT INTO GENERATION SELECT id, id, name, 1 FROM GENERATIONS;

CREATE TEMP VIEW P AS
  SELECT PRINTERS.*, MODEL_IDS.id, generation, board, picture, base = 'industrial' AS industrial
  FROM PRINTERS LEFT JOIN MODEL_IDS USING (name) LEFT JOIN GENERATIONS ON GENERATIONS.name = generation;

-- A printer that model_ids.csv lacks has no generation, which stops the build here.
INSERT INTO MODEL
  SELECT id, id, name, 2, (SELECT ID FROM GENERATION WHERE GEN_ENG = generation), board,
         CASE edge WHEN 0 THEN 2 WHEN 1 THEN 1 ELSE 3 END, picture
  FROM P;

-- There a head for both sides counts twice; here widths are those of one side.
INSERT INTO LABELPROPERTIES
  SELECT id, min_width / 10.0, media / 10.0 / sides, min_length / 10.0, length / 10.0 FROM P;

INSERT INTO OPTIONS_TYPE1 (
    MODEL_ID, RES_X, RES_Y, PRINT_WIDTH, DARKNESS_MIN, DARKNESS_MAX, DARKNESS_DEFAULT_VALUE,
    RUVO, DBC, DISPLAY, STANDALONE, IGNORE_PAPER_END_ENABLED, DISCARD_LABELPOSITION_ENABLED,
    TOP_SAMEAS_BOTTOM_ENABLED, HEADS_OFFSET)
  SELECT id, dpi, dpi, width / 10.0 / sides, darkness_min, darkness_max, darkness,
         industrial, industrial, industrial, industrial, industrial, industrial,
         sides = 2, sides = 2 OR colours = 2
  FROM P;

INSERT INTO PRINTSPEED (ID, PRINTSPEED_VALUE) SELECT DISTINCT speed, speed FROM PRINTER_SPEEDS;
INSERT INTO MODEL_PRINTSPEEDS SELECT id, PRINTER_SPEEDS.speed FROM PRINTER_SPEEDS JOIN P USING (name);

INSERT INTO MODEL_PRINTMODES (MODEL_ID, PRINTMODE_ID, BYDEFAULT, ENABLED)
  SELECT id, 2, ribbon > 0, ribbon > 0 FROM P UNION ALL
  SELECT id, 3, ribbon = 0, 1 FROM P;

INSERT INTO MODEL_SENSORS SELECT P.id, SENSORS.ID, SENSOR_TYPE = 'Gap' FROM P, SENSORS;

INSERT INTO MODEL_CHARACTERISTICS
  SELECT id, 1 FROM P WHERE sides = 2 UNION ALL
  SELECT id, 2 FROM P WHERE colours = 2 UNION ALL
  SELECT id, 3 FROM P WHERE generation = 'F Series';

-- Network, USB, serial, a shared path and an installed printer's port; parallel on the large ones.
INSERT INTO MODEL_PORTS_AVAILABLE
  SELECT P.id, PORT.ID FROM P, PORT WHERE PORT_ID IN (0, 1, 2, 4, 5) OR PORT_ID = 3 AND industrial;

-- Whatever peels labels off takes limits from the peel-off unit, and the belt from the applicators.
INSERT INTO MODEL_OPTIONS (MODEL_ID, OPTION_ID)
  SELECT P.id, OPTIONS.ID FROM P, OPTIONS
  WHERE OPTIONS.ID = 101 AND generation <> 'M Series'
     OR OPTIONS.ID = 102 AND peel = 1
     OR OPTIONS.ID = 103 AND cutter > 0
     OR OPTIONS.ID = 105 AND cutter = 2
     OR OPTIONS.ID IN (106, 107, 108, 109, 113) AND peel = 1 AND industrial
     OR OPTIONS.ID = 110 AND ribbon = 2
     OR OPTIONS.ID IN (111, 112, 114) AND industrial;

-- Print modules always peel their labels off, and mobile printers' are torn off by hand.
UPDATE MODEL_OPTIONS SET BYDEFAULT = 1
  WHERE OPTION_ID = 102 AND MODEL_ID IN (SELECT id FROM P WHERE generation = 'M Series')
     OR OPTION_ID = 101 AND MODEL_ID IN (SELECT id FROM P WHERE base = 'mobile');
