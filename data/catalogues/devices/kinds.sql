-- The kinds of device, board, port, memory, sensor and print mode.

-- The first name is also the key of that type's colour in the user settings.
INSERT INTO DEVICETYPE VALUES (1, 'Thermal Transfer Printer'), (2, 'Fibre lasers'), (3, 'Diode-pumped lasers');
INSERT INTO DEVICECLASS VALUES (1, 0), (2, 1), (3, 2), (4, 3);
INSERT INTO ORIENTATION VALUES (1, 0, 'Left'), (2, 1, 'Centre'), (3, 2, 'Right');
INSERT INTO CHARACTERISTIC VALUES (1, 0, 'Double-sided'), (2, 1, 'Two colours'), (3, 2, 'Textile');
INSERT INTO PRINTMODE VALUES (2, 1, 'Thermal transfer'), (3, 2, 'Direct thermal');

INSERT INTO SENSORS VALUES
  (2, 1, 'Continuous media'), (3, 2, 'Reflective mark on the top'), (4, 3, 'Gap'),
  (5, 4, 'Reflective mark on the back');

INSERT INTO PORT VALUES
  (1, 0, 'ports/network'), (2, 1, 'ports/usb'), (3, 2, 'ports/serial'), (4, 3, 'ports/parallel'),
  (5, 4, 'ports/share'), (6, 5, 'ports/printer'), (7, 6, 'ports/file'),
  (8, 7, 'ports/network+badges/laser'), (9, 8, 'ports/serial+badges/laser'),
  (10, 9, 'ports/usb+badges/laser');

-- A printer board's key is its number. For a fibre laser the number tells the generation.
INSERT INTO ELECTRONIC VALUES
  (8, 8, 'Board 8'), (9, 9, 'Board 9'),
  (20, 1, 'Fibre laser controller'), (21, 0, 'Diode-pumped laser controller');

INSERT INTO [MEMORY] VALUES
  (2, 1, 'Default memory'), (3, 2, 'CompactFlash card'), (4, 3, 'USB stick'),
  (5, 4, 'Internal flash memory'), (6, 5, 'External CompactFlash card'), (7, 6, 'PC card'),
  (8, 7, 'SD card');
INSERT INTO MEMORY_ELECTRONIC VALUES (8, 2), (8, 3), (8, 4), (8, 5), (9, 2), (9, 4), (9, 5), (9, 8);
