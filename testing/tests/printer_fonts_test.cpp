// Tests texts in the printer's own fonts.
#include <gmock/gmock.h>

#include <fstream>

#include "base/installed_folder.h"
#include "testing/tests/printing_fixture.h"

namespace orv::testing {
namespace {

using ::testing::IsEmpty;
using ::testing::MatchesRegex;
using ::testing::SizeIs;

constexpr double kDotsPerMillimeter = 300 / 25.4;

struct TextCommand {
  QPointF Origin;  // in dots
  int Degrees;
  double Size;
  QString Text;
};

std::vector<TextCommand> TextsOf(const PrintedLabel& label) {
  std::vector<TextCommand> texts;
  for (const QString& command : label.CommandsThatBeginWith('T')) {
    const QStringList fields = command.mid(1).section(';', 0, 0).split(',');
    texts.push_back({QPointF(fields[0].toDouble(), fields[1].toDouble()) * kDotsPerMillimeter,
                     fields[2].toInt(), fields[4].toDouble() * kDotsPerMillimeter,
                     command.section(';', 1)});
  }
  return texts;
}

TEST_F(Printing, PrinterTextBeginsAtItsBaselineOriginInEachTurn) {
  Install();
  const std::vector<TextCommand> texts = TextsOf(Print([](QPainter& painter) {
    painter.setFont(FontOf("Swiss 721", 20));
    for (int turns = 0; turns < 4; ++turns) {
      painter.setTransform(QTransform().translate(300, 200).rotate(-90 * turns).scale(2, 2));
      painter.drawText(0, 0, "Lot 7");
    }
  }));
  ASSERT_THAT(texts, SizeIs(4));
  for (int turns = 0; turns < 4; ++turns) {
    SCOPED_TRACE(turns);
    EXPECT_NEAR(texts[turns].Origin.x(), 300, 1);
    EXPECT_NEAR(texts[turns].Origin.y(), 200, 1);
    EXPECT_EQ(texts[turns].Degrees, 90 * turns);
    EXPECT_NEAR(texts[turns].Size, 40, 1);
    EXPECT_EQ(texts[turns].Text, "Lot 7");
  }
}

TEST_F(Printing, ALineOfSeveralScriptsIsOneCommandWhereTheCodePageHasThem) {
  Install();
  const Painting paint = [](QPainter& painter) {
    const QFont font = FontOf("Swiss 721", 30);
    painter.setFont(font);
    painter.drawText(20, 100, "Ab ");
    painter.drawText(
        QPointF(20 + QFontMetricsF(font, painter.device()).horizontalAdvance("Ab "), 100), "12");
    painter.drawText(300, 100, "apart");
    painter.drawText(20, 200, "Lot αβγ No 5");
  };
  constexpr int kGreek = 5;
  const std::vector<TextCommand> texts = TextsOf(Print(paint, {{"CPDefault"_param, kGreek}}));
  ASSERT_THAT(texts, SizeIs(3));
  EXPECT_EQ(texts[0].Text, "Ab 12");
  EXPECT_EQ(texts[1].Text, "apart");
  EXPECT_TRUE(texts[2].Text.startsWith("Lot ") && texts[2].Text.endsWith(" No 5"));

  // The Western code page lacks Greek letters, so these are drawn as a picture between two text
  // commands.
  const PrintedLabel western = Print(paint);
  EXPECT_THAT(TextsOf(western), SizeIs(4));
  EXPECT_GT(ShareOf(Qt::black, western.Dots, {70, 175, 70, 35}), 0.05);
}

TEST_F(Printing, TextInABarcodeFontBecomesThePrintersBarcode) {
  std::filesystem::copy(base::InstalledFolder() / "Driver" / "barcode_fonts.ini",
                        FRoot / "ORVT104300.BAR");
  Install();
  const PrintedLabel label = Print([](QPainter& painter) {
    painter.setFont(FontOf("Barcode EAN-13", 148));
    painter.drawText(118, 160, "590123412345");
    painter.setFont(FontOf("Barcode QR", 40));
    painter.drawText(118, 300, "Lot 7 ");
    painter.drawText(118, 340, "of May");
  });
  EXPECT_THAT(label.CommandsThatBeginWith('B').join('\n').toStdString(),
              MatchesRegex("B9.99,.*,0,EAN13,9.99,0.25;5901234123457\n"
                           "B9.99,.*,0,qrcode.ELM.MODEL2,0.51;Lot 7 of May"));
  EXPECT_THAT(label.CommandsThatBeginWith('d'), IsEmpty());
}

TEST_F(Printing, TextInACommandFontIsSentBetweenItsPrefixAndSuffix) {
  std::ofstream(FRoot / "ORVT104300.CMF") << "[COMMAND_FONT0]\nName=Remark\nJoinMode=2\n"
                                             "PrefixType=3\nPrefix=;at {x}:\n"
                                             "SuffixType=3\nSuffix={CHR(13)}{CHR(10)}\n";
  Install();
  const PrintedLabel label = Print([](QPainter& painter) {
    painter.setFont(FontOf("Remark", 40));
    painter.drawText(400, 160, " 7  ");
    painter.drawText(118, 160, "Lot");
  });
  EXPECT_EQ(label.CommandsThatBeginWith(';').join('\n').toStdString(), ";at 118:Lot 7");
  EXPECT_THAT(label.CommandsThatBeginWith('d'), IsEmpty());
}

TEST_F(Printing, WhatThePrinterCannotSetIsDrawn) {
  Install();
  const std::pair<const char*, Painting> cases[] = {
      {"white",
       [](QPainter& painter) {
         painter.fillRect(painter.viewport(), Qt::black);
         painter.setPen(Qt::white);
       }},
      {"slanted", [](QPainter& painter) { painter.rotate(10); }},
      {"mirrored",
       [](QPainter& painter) {
         painter.setTransform({-1, 0, 0, 1, 500, 0});
       }},
  };
  for (const auto& [name, prepare] : cases) {
    const Painting paint = [&prepare = prepare](QPainter& painter) {
      prepare(painter);
      painter.setFont(FontOf("Swiss 721", 100));
      painter.drawText(50, 150, "Lot 7");
    };
    const PrintedLabel label = Print(paint);
    EXPECT_THAT(TextsOf(label), IsEmpty()) << name;
    // Qt always smooths rotated and mirrored glyphs, so the expected picture needs a threshold.
    const QImage expected =
        PaintImage(paint).convertToFormat(QImage::Format_Mono, Qt::ThresholdDither);
    EXPECT_TRUE(AgreeWithinADot(label.Dots, expected)) << name;
  }
}

// Registers a font with the same metrics as a printer font in Qt, as our programs do.
class PrintingWithStandIn : public Printing {
 protected:
  PrintingWithStandIn() { QFont::insertSubstitution("Swiss 721", "Liberation Sans"); }
  ~PrintingWithStandIn() override { QFont::removeSubstitutions("Swiss 721"); }
};

TEST_F(PrintingWithStandIn, PrinterTextIsBoldWhereThePrinterHasThatFace) {
  Install();
  QFont font = FontOf("Swiss 721", 60);
  const auto command = [&] {
    return Print([&](QPainter& painter) {
             painter.setFont(font);
             painter.drawText(50, 100, "Lot 7");
           })
        .CommandsThatBeginWith('T')
        .value(0)
        .section(',', 3, 3);
  };
  EXPECT_EQ(command(), "3");
  font.setBold(true);
  EXPECT_EQ(command(), "5");
}

TEST_F(PrintingWithStandIn, SpacedAndPartlyHiddenTextIsDrawn) {
  Install();
  const Painting paint = [](QPainter& painter) {
    QFont font = FontOf("Swiss 721", 60);
    painter.setFont(font);
    painter.drawText(50, 100, "Lot 7 of May");
    painter.fillRect(130, 40, 40, 80, Qt::white);
    font.setLetterSpacing(QFont::PercentageSpacing, 130);
    painter.setFont(font);
    painter.drawText(50, 250, "spaced");
  };
  EXPECT_TRUE(PrintsAsPainted(paint));
}

}  // namespace
}  // namespace orv::testing
