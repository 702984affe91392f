#include <random>

#include "drawing/pictures/vectors/tests/sample_drawings.h"

namespace orv::testing {
namespace {

TEST(DamagedDrawings, JunkIsRefusedInEveryFormat) {
  for (const char* const extension : {"dxf", "dwg", "plt", "wmf", "emf"})
    for (const char* const junk : {"", "Dear Sir or Madam, PD and PU are pens.\n"})
      EXPECT_THROW(ReadDrawing(extension, junk), EInvalidGraphic) << extension;
}

TEST(DamagedDrawings, ASmallFileCannotAskForEndlessWork) {
  for (const char* const entities :
       {"b = d.blocks.new('B'); b.add_line((0, 0), (1, 1)); b.add_blockref('B', (1, 0))\n"
        "m.add_blockref('B', (0, 0))",
        "d.blocks.new('B').add_line((0, 0), (1, 1))\n"
        "m.add_blockref('B', (0, 0)).grid((30000, 30000), (1, 1))",
        "m.add_hatch().paths.add_polyline_path([(i * 7 % 20, i % 2 * 20) for i in range(9999)])",
        // These dashes only become visible when the drawing is printed.
        "d.linetypes.add('D', [4, 2, -2])\n"
        "line = m.add_lwpolyline([(0, 0), (1000, 600), (0, 500), (1000, 100)] * 200)\n"
        "line.dxf.linetype = 'D'; line.dxf.const_width = 500"}) {
    const QByteArray file = Dxf(entities);
    EXPECT_THROW(ReadDrawing("dxf", file), EInvalidGraphic) << entities;
  }
  const QByteArray dashes = QByteArray("PU0,0;PD40000,24000;").repeated(40);
  EXPECT_THROW(ReadDrawing("plt", "IN;SP1;LT2,0.01;" + dashes), EInvalidGraphic);
}

// Scanning the blanks again for each group would take hours.
TEST(DamagedDrawings, BlanksAtTheEndCostNoTime) {
  const QByteArray file = QByteArray("999\n\n").repeated(500'000) + QByteArray(10'000'000, ' ');
  EXPECT_THROW(ReadDrawing("dxf", file), EInvalidGraphic);
}

TEST(DamagedDrawings, ChangedBytesGiveAPictureOrAnError) {
  const QByteArray dxf =
      Dxf("m.add_open_spline([(10, 10), (10, 90), (90, 90), (90, 10)])\n"
          "m.add_lwpolyline([(20, 50, 1, 5, 1), (80, 50)]); m.add_mtext('a b'); m.add_text('c')\n"
          "h = m.add_hatch(); h.set_pattern_fill('P', definition=[[30, (0, 0), (0, 5), [3, -2]]])\n"
          "h.paths.add_edge_path().add_ellipse((50, 50), (30, 0), 0.5)",
          "bin");
  const qsizetype entities = dxf.indexOf("ENTITIES");
  const struct {
    const char* Extension;
    QByteArray File;
    qsizetype From, To;
    int Rounds;
  } cases[] = {{"dxf", dxf, entities, dxf.indexOf("ENDSEC", entities), 1500},
               {"plt", Plot(), 8, Plot().size(), 20},
               {"wmf", Wmf(), 4, Wmf().size(), 20},
               {"emf", Emf(), 4, Emf().size(), 20}};
  std::mt19937 random(1);
  for (const auto& c : cases) {
    int drawn = 0;
    for (int round = 0; round < c.Rounds; ++round) {
      QByteArray file = c.File;
      for (int n = 0; n < 2; ++n) file[c.From + random() % (c.To - c.From)] = char(random());
      try {
        drawn += !Print(*ReadDrawing(c.Extension, file)).isNull();
      } catch (const EInvalidGraphic&) {
      }
    }
    EXPECT_GT(drawn, 0) << c.Extension;
  }
}

}  // namespace
}  // namespace orv::testing
