-- One laser marker of each kind, so that documents that hold lasers can be edited.

INSERT INTO GENERATION VALUES (21, 21, 'FL Series', 2), (22, 22, 'DPL Series', 3);

INSERT INTO MODEL VALUES
  (301, 301, 'ORV FL20', 3, 21, 20, 2, 'models/fibre_laser'),
  (302, 302, 'ORV DPL10', 4, 22, 21, 2, 'models/diode_laser');

-- The marking field.
INSERT INTO LABELPROPERTIES VALUES (301, 1, 180, 1, 180), (302, 1, 112, 1, 112);
INSERT INTO OPTIONS_TYPE1 (MODEL_ID, RES_X, RES_Y, PRINT_WIDTH)
  VALUES (301, 600, 600, 180), (302, 600, 600, 112);

INSERT INTO MODEL_PORTS_AVAILABLE VALUES (301, 8), (302, 9);

INSERT INTO MODEL_OPTIONS (MODEL_ID, OPTION_ID) VALUES
  (301, 123), (301, 168), (301, 169), (301, 170), (301, 176), (301, 182), (302, 123);
