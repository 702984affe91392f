#include "drawing/pictures/vectors/tests/sample_drawings.h"

namespace orv::testing {
namespace {

// These points make each drawing 100 units square, so that a unit becomes a pixel.
const std::string kCorners = "m.add_point((0, 0)); m.add_point((100, 100))\n";

struct TCase {
  const char* Name;
  const char* Entities;
  std::vector<QPoint> Ink;
  std::vector<QPoint> Paper;
};

void PrintTo(const TCase& value, std::ostream* out) {
  *out << value.Name;
}

const TCase kCases[] = {
    {"WhiteLine",
     "m.add_line((10, 20), (90, 20), dxfattribs={'color': 7})",
     {{50, 20}},
     {{50, 80}}},
    {"Arc", "m.add_arc((50, 50), 30, 0, 90)", {{71, 71}}, {{29, 71}, {71, 29}, {50, 50}}},
    {"MirroredArc",
     "m.add_arc((-50, 50), 30, 0, 90, dxfattribs={'extrusion': (0, 0, -1)})",
     {{29, 71}},
     {{71, 71}}},
    {"Ellipse", "m.add_ellipse((50, 50), (0, 40), 0.5)", {{50, 90}, {70, 50}}, {{90, 50}}},
    {"EllipseWithARoundedEnd",
     "m.add_ellipse((50, 50), (0, 40), 0.5, 0, 6.28319)",
     {{50, 10}, {70, 50}},
     {{90, 50}}},
    {"Bulge", "m.add_lwpolyline([(20, 50, 0, 0, 1), (80, 50)])", {{50, 20}}, {{50, 50}, {50, 80}}},
    {"WidePolyline", "m.add_lwpolyline([(20, 50, 20, 20), (80, 50)])", {{50, 58}}, {{50, 65}}},
    {"TaperedBulge",
     "m.add_lwpolyline([(20, 50, 0, 20, 1), (80, 50)])",
     {{50, 16}, {87, 46}},
     {{13, 46}, {50, 80}}},
    {"Spline",
     "m.add_open_spline([(10, 10), (10, 90), (90, 90), (90, 10)])",
     {{50, 70}},
     {{50, 90}}},
    {"Dashes",
     "d.linetypes.add('LONG', [40, 20, -20])\n"
     "m.add_line((0, 50), (100, 50), dxfattribs={'linetype': 'LONG'})",
     {{10, 50}, {50, 50}},
     {{30, 50}}},
    {"Block",
     "d.blocks.new('B', base_point=(1, 0)).add_line((1, 0), (11, 0))\n"
     "m.add_blockref('B', (50, 10), dxfattribs={'xscale': 4, 'rotation': 90})",
     {{50, 12}, {50, 48}},
     {{70, 10}, {50, 60}}},
    {"FrozenLayer",
     "d.layers.add('F').freeze()\nm.add_circle((50, 50), 30, dxfattribs={'layer': 'F'})",
     {},
     {{80, 50}}},
    {"FillWithIsland",
     "h = m.add_hatch()\nfor a, b in (10, 90), (40, 60):\n"
     "  h.paths.add_polyline_path([(a, a), (b, a), (b, b), (a, b)])",
     {{25, 25}},
     {{50, 50}}},
    {"Pattern",
     "h = m.add_hatch()\nh.set_pattern_fill('P', definition=[[0, (0, 0), (0, 20), []]])\n"
     "h.paths.add_polyline_path([(10, 10), (90, 10), (90, 90), (10, 90)])",
     {{50, 40}, {50, 60}},
     {{50, 50}, {5, 40}}},
    {"Text",
     "m.add_text('L', dxfattribs={'height': 60, 'insert': (20, 20)})",
     {{31, 70}, {55, 23}},
     {{55, 70}}},
    {"Paragraph",
     "m.add_mtext(r'{\\H1x;L}\\PL', dxfattribs={'char_height': 24, 'insert': (20, 90)})",
     {{24, 80}, {24, 40}},
     {{60, 80}}},
};

class DxfTest : public ::testing::TestWithParam<TCase> {};

TEST_P(DxfTest, IsDrawnWhereItBelongs) {
  const QImage image = Print(*ReadDrawing("dxf", Dxf(kCorners + GetParam().Entities)));
  for (const QPoint p : GetParam().Ink) EXPECT_TRUE(HasInkNear(image, p)) << p.x() << ' ' << p.y();
  for (const QPoint p : GetParam().Paper)
    EXPECT_FALSE(HasInkNear(image, p)) << p.x() << ' ' << p.y();
}

INSTANTIATE_TEST_SUITE_P(Entities, DxfTest, ::testing::ValuesIn(kCases));

TEST(DxfFile, TheBinaryFormLooksTheSameAndIsKeptAsItIs) {
  const std::string entities = kCorners + "m.add_circle((50, 50), 30); m.add_text('Ä', height=20)";
  const QByteArray binary = Dxf(entities, "bin");
  const auto graphic = ReadDrawing("dxf", binary);
  EXPECT_EQ(Print(*graphic), Print(*ReadDrawing("dxf", Dxf(entities))));
  EXPECT_EQ(graphic->Store().Data, binary);
}

TEST(DxfFile, AnEmbeddedObjectDoesNotTurnItsParagraph) {
  const QByteArray start = "0\nSECTION\n2\nENTITIES\n0\nMTEXT\n10\n5\n20\n9\n40\n3\n1\nL\n";
  const QByteArray embedded = "101\nEmbedded Object\n10\n1\n20\n0\n11\n5\n21\n9\n";
  const QByteArray end = "0\nENDSEC\n0\nEOF\n";
  EXPECT_EQ(Print(*ReadDrawing("dxf", start + embedded + end)),
            Print(*ReadDrawing("dxf", start + end)));
}

}  // namespace
}  // namespace orv::testing
