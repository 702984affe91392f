// Imports damaged programs. The import must end, at most with messages. Set ORV_FUZZ_ROUNDS for a
// longer run.
#include <random>

#include "drawing/pictures/formats/img_graphic.h"
#include "drawing/pictures/formats/pcx_writer.h"
#include "packages/aux/stream_parser/quillan_parser.h"
#include "plugins/tools/label_import/tests/import_fixture.h"

namespace orv::testing {
namespace {

QByteArray SoundProgram() {
  QImage dots(24, 6, QImage::Format_Mono);
  dots.fill(1);
  const QByteArray img = TIMGGraphic(dots).Save();
  return "; TYPE: FONT - 1A.TTF=Arial\r\nd IMG;a\r\n\x1B." + img + "\x1B.\r\nd ASC;b\r\n\x1B." +
         img.toHex(' ').toUpper() + "\r\n\x1B.\r\nd PCX;c\r\n\x1B:" + WritePcx(dots) +
         "\x1B"
         "end-of-data\r\n"
         "m m\r\nJ job\r\nS l1;0,0,50,52,100,103,2;name\r\nF9;A\r\n<RUVO>\r\nIF A < "
         "B\r\n</RUVO>\r\n"
         "T:A;10,20,30,9,pt12,b,n,fu1,q80,m1;[J:c20]Text\r\nT:P;1,5,0,3,3;[I][?:Lot,7,1,L5,D]\r\n"
         "T:C;1,5,0,3,3;x[P][A]\r\nT 1,5,0,3,3;[P,1,2]\r\n"
         "B:D;5,5,90,CODE39+WS1+MOD43+VERIFY5:9,10,0.3,5:2;[P]\r\nB "
         "5,5,0,EAN13,SC2;400638133393\r\n"
         "B 5,5,0,qrcode+ELH,1;[U:$EF]x\r\nB 5,5,0,pdf417+EL2,1,0.3,1;data\r\n"
         "B 5,5,0,codablockf,4,0.3,2;rows\r\nB 5,5,0,rss14,9,0.3;0950110153000[U:2D]x\r\n"
         "G 5,5,10;L:20,1,a,r\r\nG:R;5,5,10;R:20,10,1,1[F:100%]\r\nG 5,5,0;C:5,3,1\r\n"
         "I:I;1,1,90,GOODBAD3;a\r\nI 1,1,0;b\r\nR A;new\r\nA 1\r\n";
}

QByteArray Damaged(QByteArray program, std::mt19937& random) {
  static const QByteArrayList kPieces =
      QByteArray(
          "\x1B|\x1B.|\x1B:|\x1B#|\n|\nd |;|,|[|]|:|+|-|.|0|99999999999|1e308|nan|-inf|"
          "[A]|[?:|[J:|[I]|%s%n|\xFF\xFE|\xC3|<RUVO>|../")
          .split('|');
  const auto below = [&](qsizetype count) { return static_cast<qsizetype>(random() % count); };
  for (qsizetype changes = 1 + below(30); changes > 0; --changes) {
    const qsizetype at = below(program.size() + 1);
    const QByteArray kinds[] = {kPieces[below(kPieces.size())],
                                QByteArray(1, static_cast<char>(random())),
                                program.mid(below(program.size() + 1), below(40))};
    program.replace(at, std::min(below(4), program.size() - at), kinds[below(3)]);
  }
  return below(8) == 0 ? program.first(below(program.size() + 1)) : program;
}

TEST_F(ImportTest, DamagedProgramsEnd) {
  const QByteArray sound = SoundProgram();
  ASSERT_GE(Import(sound).GetObjectDBCount(), 18);
  ASSERT_TRUE(Converter.Log().ErrorSummary().contains(" 0 errors")) << Messages().toStdString();

  const int rounds = std::max(qEnvironmentVariableIntValue("ORV_FUZZ_ROUNDS"), 150);
  for (int round = 0; round < rounds; ++round) {
    SCOPED_TRACE(round);
    std::mt19937 random(round);
    const QByteArray program = Damaged(sound, random);
    Converter.IsColorPrinter = round % 2 == 0;
    EXPECT_NO_THROW(Import(program));

    TQuillanParser parser;
    parser.AutoDetectEncoding = false;
    parser.QuillanStreamCharset = static_cast<TQuillanStreamCharSet>(round % 4);
    parser.BinaryPassThrough = round % 3 == 0;
    if (round % 5 != 0) parser.OnBinDataFound = [](auto&, auto&, auto&) {};
    parser.SetInputStream(program);
    parser.StartConvertion();
  }
}

}  // namespace
}  // namespace orv::testing
