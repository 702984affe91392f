#include <QDir>
#include <QFontDatabase>

#include "base/testing/shell.h"
#include "common/font_manager.h"
#include "export/tests/export_fixture.h"
#include "model/document/widgets/counter.h"

namespace orv::testing {
namespace {

// The file name is the hash of "DejaVu Sans Bold".
constexpr char kBoldFile[] = "92841706";

class Fonts : public ExportTest {
 protected:
  TzelText& AddCounted(const QString& name, const QString& face) {
    TzelText& text = Showing(Counter, name);
    text.Font().SetName(face);
    return text;
  }
  void UseBold(TzelText& text) {
    text.Font().SetName("DejaVu Sans");
    text.Font().SetStyle({TFontStyle::fsBold, TFontStyle::fsItalic});
  }
  std::vector<TDownload> Downloads() const { return DownloadsOf(Export.GetFontStream(0)); }

  // Evaluates a Python expression about the font `f` and returns the result.
  static std::string Ask(const QByteArray& file, const std::string& expression) {
    return base::testing::RunShell(
        "/usr/bin/python3 -c 'import io, sys; from fontTools.ttLib import TTFont; "
        "f = TTFont(io.BytesIO(sys.stdin.buffer.read())); print(" +
            expression + ", end=\"\")'",
        file.toStdString());
  }

  TzelCounter& Counter = Add<TzelCounter>("N");
};

TEST_F(Fonts, AreSentOnceAndUprightForTextsThatThePrinterChanges) {
  UseBold(AddText("Fixed", "a"));
  EXPECT_TRUE(Objects().at(0).startsWith("I:Fixed;"));
  EXPECT_THAT(Downloads(), IsEmpty());

  UseBold(Showing(Counter));
  EXPECT_THAT(Objects(), ElementsAre(QString("F99;") + kBoldFile, ::testing::_,
                                     "T:Fixed;10,20,0,99,4,b,s;a", "T:T;10,20,0,99,4,b,s;[N]"));
  ASSERT_EQ(Downloads().size(), 1u);
  EXPECT_EQ(Downloads()[0].Command, QString("d TTF;") + kBoldFile);
  EXPECT_EQ(Ask(Downloads()[0].File, "f[\"name\"].getDebugName(4)"), "DejaVu Sans Bold");
  EXPECT_EQ(Export.GetFontDelete(0), "e FNT;*\r\n");
}

TEST_F(Fonts, ThatThePrinterHoldsServeAllRecords) {
  Printer().GetDeviceStatus()->DeviceFileList().Add({TzelQuillanFolder::zelqfFonts, kBoldFile});
  UseBold(Showing(AddRecords({{"a"}, {"b"}}), "A"));
  EXPECT_THAT(Updates(), ElementsAre("R T;b|A 1"));
  EXPECT_THAT(LinesOf(0), Contains(QString("F99;") + kBoldFile));
  EXPECT_THAT(Downloads(), IsEmpty());
}

TEST_F(Fonts, OfACollectionAreCutToTheCharactersOfAllRecords) {
  Showing(AddRecords({{"中"}, {"文"}}), "A").Font().SetName("WenQuanYi Micro Hei Mono");
  Qty.ForceFontDownload = true;
  Translate();
  EXPECT_EQ(Ask(Downloads().at(0).File,
                "f[\"name\"].getName(1, 3, 1, 1033), [c in f.getBestCmap() for c in (65, 0x4E2D, "
                "0x6587, 0x5B57)]"),
            "WenQuanYi Micro Hei Mono [True, True, True, False]");
}

TEST_F(Fonts, ThatCannotBeSentMakePicturesWithAWarning) {
  const auto warning = [&](const QString& face) {
    TzelText& text = AddCounted("T", face);
    EXPECT_TRUE(Objects().last().startsWith("I:T;"));
    EXPECT_THAT(Downloads(), IsEmpty());
    text.Destroy();
    return Done.Messages.join(u'|').section(". ", 1);
  };

  EXPECT_EQ(warning("C059 [UKWN]"), "OTF fonts are not supported for upload");

  // Creates a font that exists only in memory, so that no font file can be uploaded.
  UseBold(Showing(Counter, "Bold"));
  Translate();
  QByteArray renamed = Downloads().at(0).File;
  renamed.replace("DejaVu", "DejaVx")
      .replace(QByteArrayView("\0V\0u", 4), QByteArrayView("\0V\0x", 4));
  Label.ShapeByName("Bold")->Destroy();
  const int font = QFontDatabase::addApplicationFontFromData(renamed);
  zelFontManager->Init();
  EXPECT_EQ(warning("DejaVx Sans"), "The font 'DejaVx Sans' cannot be sent to the printer");
  QFontDatabase::removeApplicationFont(font);
  zelFontManager->Init();

  Label.LayoutProperties().SetAutoFontDownload(false);
  EXPECT_TRUE(warning("DejaVu Serif").startsWith("Set the '"));
}

TEST_F(Fonts, AreStoredBesideAStoredLabel) {
  const TStandaloneServices services;
  UseBold(Showing(Counter));
  Qty.OutputMode = TzelOutputMode::StoreInPrinter;
  Qty.MemoryDevice = TzelDeviceMemory::zelmSD;
  EXPECT_EQ(Objects().at(0), QString("M l FNT;/card/") + kBoldFile);
  EXPECT_EQ(Downloads().at(1).Command, QString("M s FNT;/card/") + kBoldFile);

  Qty.OutputMode = TzelOutputMode::CardFolder;
  Qty.OutputFolder = PathOf("card");
  Translate();
  EXPECT_TRUE(Done.Messages.value(0).startsWith("Error during font file creation attempt: "));
  QDir().mkpath(PathOf("card/FONTS"));
  EXPECT_EQ(Objects().at(0), QString("M l FNT;") + kBoldFile);
  EXPECT_THAT(Downloads(), IsEmpty());
  EXPECT_TRUE(QFile::exists(PathOf("card/FONTS/") + kBoldFile + ".ttf"));
}

}  // namespace
}  // namespace orv::testing
