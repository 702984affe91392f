-- The label stocks of stocks.csv and the ribbons of ribbon_types.csv.

-- The wizard for new labels takes no other version.
INSERT INTO MEDIA_VERSION VALUES ('1.0', 'Standard label stocks and ribbons');
-- The keys are the numbers of TzelMediaMaterial.
INSERT INTO LABELMATERIAL VALUES (0, 'Paper'), (1, 'Polyester'), (2, 'Inkjet');

-- The liner stands out by 1.5 mm on either side.
INSERT INTO LABELS
  SELECT id, id, (SELECT ID FROM LABELMATERIAL WHERE MATERIAL_NAME = material), 'LB-' || id, name,
         width, height, gap, round(across * width + (across - 1) * apart + 3, 2), roll,
         across, apart, sides = 2, nullif(print, '')
  FROM STOCKS;

INSERT INTO RIBBONS_COLOR (COLOR) SELECT DISTINCT colour FROM RIBBON_TYPES;
INSERT INTO RIBBONS_QUALITY (RIBBON_QUALITY_NAME) SELECT DISTINCT quality FROM RIBBON_TYPES;

INSERT INTO RIBBONS
  SELECT RIBBON_TYPES.id, 'RB-' || RIBBON_TYPES.id, name, RIBBONS_COLOR.ID, RIBBONS_QUALITY.ID,
         width, length
  FROM RIBBON_TYPES JOIN RIBBONS_COLOR ON COLOR = colour
                    JOIN RIBBONS_QUALITY ON RIBBON_QUALITY_NAME = quality;

-- A ribbon must cover the liner, or the head wears on the liner's edge.
INSERT INTO LABELS_RIBBONS
  SELECT LABELS.ID, RIBBONS.ID FROM LABELS, RIBBONS WHERE RIBBONS.WIDTH >= LINER_WIDTH;
