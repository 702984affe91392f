#include "packages/aux/stream_parser/quillan_parser.h"

#include <gmock/gmock.h>

#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/files/ini_file.h"
#include "common/testing/print_qt.h"

namespace orv {
namespace {

using enum TQuillanStreamCharSet;

// In these tests "^" stands for ESC.
QByteArray Escaped(QByteArray text) {
  return text.replace('^', kEscape);
}

class QuillanParserTest : public ::testing::Test {
 protected:
  QuillanParserTest() {
    Parser.OnLineFound = [this](const QString& line) { FEvents += line; };
    Parser.OnRuvoFound = [this](const QStringList& code) { FEvents += "{" + code.join('/') + "}"; };
    Parser.OnBinDataFound = [this](const QString& type, const QString& name, QByteArray data) {
      FEvents +=
          QString("(%1 %2 %3)").arg(type, name, QString::fromLatin1(data.replace(kEscape, '^')));
    };
  }

  // Returns everything that the parser reports, separated by "|".
  QString Parse(const QByteArray& program) {
    FEvents.clear();
    Parser.SetInputStream(Escaped(program));
    Parser.StartConvertion();
    return FEvents.join('|');
  }

  void InitCommands() {
    const base::testing::TemporaryFolder folder;
    TzelIniFile ini(FromHostPath(folder / "commands.ini"));
    ini.WriteString("FirstOnlyCommands", "heat", "H");
    ini.WriteString("FirstOnlyCommands", "size", "S");
    ini.WriteString("PassThroughCommands", "comment", ";");
    ini.WriteString("ReplaceCommands", "text", "T");
    Parser.Init(ini);
  }

  TQuillanParser Parser;

 private:
  QStringList FEvents;
};

TEST_F(QuillanParserTest, SplitsAProgram) {
  using namespace std::string_literals;
  const std::pair<std::string, const char*> cases[] = {
      {"\nJ job\r\n\r\n  T 1 \t\n; note\nA 1\rx", "J job|T 1|A 1|x"},
      {"^sJ\n^#x#-\x03\x00\nA\nB"s, "J|B"},
      {"<ruvo>PRINT 1\n  IF A < B\nEND</Ruvo> dropped\n<other>\nA", "{PRINT 1/  IF A < B/END}|A"},
      {"<RUVO>\nopen\nto the end", "{open/to the end}"},
      {"d IMG;logo\r\n^.a^^.b^^^^c^.\r\nA", "(IMG logo a^.b^^c)|A"},
      {"dPCX;p[B:5]\n^:a^.b^^^end-of-data\nA", "(PCX p a^.b^^)|A"},
      {"d PCX;p\n^:a^^b^.A", "(PCX p a^^b)|A"},
      {"d TTF;f\n^.a^^b^end-of-dataA", "(TTF f a^^b)|A"},
      {"d ASC;x[B:5]\r\n^.00 1F\r\nA0\r\n^.\r\nA", "(ASC x 00 1F\r\nA0)|A"},
      {"dummy\nA;1", "dummy|A;1"},
      {"J\nd IMG;cut\n^.data\nA", "J"},
      {"J\nd ASC;cut\n00 1F", "J"}};
  for (const auto& [program, expected] : cases)
    EXPECT_EQ(Parse(QByteArray::fromStdString(program)), expected) << program;
}

TEST_F(QuillanParserTest, FindsTheCharacterSet) {
  const struct {
    QByteArray Program;
    TQuillanStreamCharSet CharSet;
    QString Expected;
  } cases[] = {{"T\xE9x\x80", csAnsi, "Téx€"},
               {"\xEF\xBB\xBFT é", csUtf8, QChar(QChar::ByteOrderMark) + QString("T é")},
               {"d IMG;a\n^.\xFF^.\nT é", csUtf8, "(IMG a ÿ)|T é"},
               {"d IMG;a\n^.x^.\nT \xE9", csAnsi, "(IMG a x)|T é"},
               // The low byte of the letter "Ċ" equals a line feed.
               {QByteArray("\xFF\xFET\0\x0A\x01\n\0A\0\0", 11), csUnicode, "TĊ|A"},
               {QByteArray("\xFE\xFF\0T\x01\x0A\0\n\0A", 10), csUnicodeBigEndian, "TĊ|A"},
               // Two labels in UTF-16, with picture commands of one byte for each character between
               // them.
               {QByteArray("e IMG;a\r\nd IMG;b\n^.x^.\r\nT\0\x0A\x01\n\0e IMG;b\r\nA\0\n\0", 43),
                csUtf8, "e IMG;a|(IMG b x)|TĊ|e IMG;b|A"}};
  for (const auto& [program, charSet, expected] : cases) {
    EXPECT_EQ(Parse(program), expected);
    EXPECT_EQ(Parser.QuillanStreamCharset, charSet) << expected.toStdString();
  }
  Parser.AutoDetectEncoding = false;
  Parser.QuillanStreamCharset = csAnsi;
  EXPECT_EQ(Parse("é"), "Ã©");
}

TEST_F(QuillanParserTest, TellsUnitFontFilesAndLabels) {
  EXPECT_EQ(Parse("m i\n; TYPE: FONT - 1ARIAL.TTF=Arial\n; TYPE: IMAGE - x=y\nA1\nA1"),
            "m i|A1|A1");
  EXPECT_EQ(Parser.MeasuringUnit, TQuillanMeasuringSet::muInches);
  EXPECT_EQ(Parser.PrinterFontFiles().Strings(), QStringList{"ARIAL=Arial"});
  EXPECT_EQ(Parser.LayoutCounter(), 2);
  Parse("m I");
  EXPECT_EQ(Parser.MeasuringUnit, TQuillanMeasuringSet::muMM);
  EXPECT_EQ(Parser.PrinterFontFiles().Count(), 0);
}

TEST_F(QuillanParserTest, LaterLabelsLoseWhatOnlyTheFirstNeeds) {
  InitCommands();
  const QByteArray label = "H 100\nT:a;1,2;text\nA1\n";
  EXPECT_EQ(Parse(";kept\n" + label + label), ";kept|H 100|1,2;text|A1|text|A1");

  Parser.BatchMode = true;
  Parser.InitBatch();
  EXPECT_EQ(Parse("S 1\n" + label), "H 100|1,2;text|A1");
  EXPECT_EQ(Parse("S 1\n" + label), "text|A1");
  EXPECT_EQ(Parse("S 2\n" + label), "H 100|1,2;text|A1");
  EXPECT_EQ(Parser.LabelSizeCounter(), 2);
}

TEST_F(QuillanParserTest, PassThroughLetsAnEditorPutTheProgramTogetherAgain) {
  const QByteArray downloads = "\nd IMG;a\r\n^.x^^y^.\nd ASC;b\n^.0F^.\nd PCX;c\n^:^.^end-of-data";
  QByteArray blocks;
  QStringList header;
  Parser.BinaryPassThrough = true;
  Parser.OnBinDataFound = [&](auto&, auto&, const QByteArray& data) {
    blocks += data + Parser.DownloadTerminator();
  };
  Parser.OnCommentFound = Parser.OnLineFound = [&](const QString& line) {
    if (Parser.QuillanSection() == TQuillanSection::qlHeader) header += line;
  };
  Parse("; made by hand\ne IMG;*" + downloads + "\nm m\nA1");
  EXPECT_EQ(blocks, Escaped(downloads));
  EXPECT_EQ(header, (QStringList{"; made by hand", "e IMG;*"}));
}

}  // namespace
}  // namespace orv
