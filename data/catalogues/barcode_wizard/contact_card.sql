-- The items of "N:" and of the two addresses each fill one of the five positions of their line.

INSERT INTO BARCODE_VCARD (TAG, INDEXINTAG, DESCRIPTION) VALUES
  ('N:', 1, 'Last name'),
  ('N:', 2, 'First name'),
  ('N:', 3, 'Middle name'),
  ('N:', 4, 'Name prefix'),
  ('N:', 5, 'Name suffix'),
  ('FN:', 1, 'Display name'),
  ('NICKNAME:', 1, 'Nickname'),
  ('ORG:', 1, 'Company'),
  ('TITLE:', 1, 'Job title'),
  ('TEL;WORK:', 1, 'Work phone'),
  ('TEL;HOME:', 1, 'Home phone'),
  ('TEL;CELL:', 1, 'Mobile phone'),
  ('TEL;FAX:', 1, 'Fax'),
  ('EMAIL;WORK:', 1, 'Work e-mail'),
  ('EMAIL;HOME:', 1, 'Home e-mail'),
  ('URL:', 1, 'Web site'),
  ('ADR;WORK:;;', 1, 'Work street'),
  ('ADR;WORK:;;', 2, 'Work city'),
  ('ADR;WORK:;;', 3, 'Work region'),
  ('ADR;WORK:;;', 4, 'Work postal code'),
  ('ADR;WORK:;;', 5, 'Work country'),
  ('ADR;HOME:;;', 1, 'Home street'),
  ('ADR;HOME:;;', 2, 'Home city'),
  ('ADR;HOME:;;', 3, 'Home region'),
  ('ADR;HOME:;;', 4, 'Home postal code'),
  ('ADR;HOME:;;', 5, 'Home country'),
  ('BDAY:', 1, 'Birthday (YYYY-MM-DD)'),
  ('NOTE:', 1, 'Note');

UPDATE BARCODE_VCARD SET VCARD_ID = ID;
