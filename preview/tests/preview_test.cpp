#include <gmock/gmock.h>

#include <QBuffer>
#include <QLabel>
#include <random>

#include "base/safe_file.h"
#include "base/testing/shell.h"
#include "base/testing/temporary_root.h"
#include "common/testing/dialog_driver.h"
#include "container/engine/label/label_file.h"
#include "packages/framework/testing/window_review.h"
#include "preview/file_preview.h"
#include "preview/label_preview.h"

namespace orv {
namespace {

using base::testing::RunShell;
using ::testing::EndsWith;
using ::testing::HasSubstr;
using enum TPreviewResult;

class PreviewTest : public ::testing::Test {
 protected:
  PreviewTest() {
    QImage red(400, 200, QImage::Format_RGB32);
    red.fill(Qt::red);
    QBuffer png;
    red.save(&png, "PNG");
    SaveDocument("red.zel", "<b>5 \x80</b>", png.data().toStdString());
    SaveDocument("bare.zel", {}, {});
    RunShell(InFolder("pbmmake -black 200 100 | pbmtogem > black.IMG"));
    base::WriteFileSafely(Folder / "blue.SVG",
                          "<svg width='30' height='20'><path d='M0 0h30v20H0' fill='blue'/></svg>");
    Pane.resize(300, 300);
    Pane.show();
  }

  void SaveDocument(const char* name, std::optional<std::string> infos,
                    std::optional<std::string> picture) {
    TzelSFS file;
    file.SetFilename(Folder / name);
    file.DBObjects = "<Layout/>";
    file.PreviewInfos = std::move(infos);
    file.PreviewImage = std::move(picture);
    ASSERT_TRUE(file.SaveLayout(false));
  }

  QString PathOf(const char* name) const { return QString::fromStdString(Folder / name); }

  // Returns the command in an environment with `orvpreview` in the path, without a display, and
  // with temporary data folders.
  std::string InFolder(const std::string& command) const {
    return "cd " + Folder.Path().string() + "; unset DISPLAY QT_QPA_PLATFORM; PATH='" +
           QCoreApplication::applicationDirPath().toStdString() +
           "':$PATH; export XDG_DATA_HOME=$PWD/user XDG_DATA_DIRS=$PWD/all:/usr/share; " + command;
  }

  // Returns the colour in the middle of the preview pane, and the visible texts.
  std::pair<QColor, QStringList> Preview(const char* name) {
    Handler->Initialize(PathOf(name), 0);
    Handler->SetWindow(&Pane, Pane.rect());
    EXPECT_EQ(Handler->DoPreview(), S_OK);
    QCoreApplication::processEvents();
    QStringList texts;
    for (const QLabel* const label : Pane.findChildren<QLabel*>())
      if (label->isVisible()) texts += label->text();
    return {Pane.grab().toImage().pixelColor(150, 125), texts};
  }

  std::pair<QColor, QStringList> Placeholder() const {
    return {Pane.palette().window().color(), {"No preview available"}};
  }

  base::testing::TemporaryFolder Folder;
  QWidget Pane;
  std::unique_ptr<TComFilePreviewHandler> Handler = CreatePreviewHandler();
};

TEST_F(PreviewTest, EachFileReplacesTheOneBefore) {
  using TSeen = std::pair<QColor, QStringList>;
  EXPECT_EQ(Preview("black.IMG"), TSeen(Qt::black, {"Width: 200  Height: 100"}));
  EXPECT_EQ(Preview("blue.SVG"), TSeen(Qt::blue, {"Width: 30  Height: 20"}));
  Handler->Unload();
  EXPECT_EQ(Preview("red.zel"), TSeen(Qt::red, {"<b>5 €</b>"}));
  EXPECT_EQ(Pane.findChild<QLabel*>("laDescription")->textFormat(), Qt::PlainText);
  EXPECT_EQ(Preview("bare.zel"), Placeholder());
  Preview("red.zel");
  EXPECT_EQ(Preview("missing.img"), Placeholder());
}

TEST_F(PreviewTest, AFileThatIsNoDocumentIsNamed) {
  copy_file(Folder / "black.IMG", Folder / "picture.zel");
  EXPECT_EQ(MessageOf([&] { Preview("picture.zel"); }),
            "file " + PathOf("picture.zel") + " is not a valid file");
}

TEST_F(PreviewTest, DamagedFilesGiveAThumbnailOrNoneAndStayAsTheyAre) {
  std::mt19937 random(1);
  for (const auto& [name, copy] : {std::pair("red.zel", "bad.zel"), {"black.IMG", "bad.img"}})
    for (int round = 0; round < 100; ++round) {
      std::string bytes = base::ReadWholeFile(Folder / name);
      for (size_t n = 0; n <= bytes.size() / 200; ++n) bytes[random() % bytes.size()] = random();
      base::WriteFileSafely(Folder / copy, bytes);
      remove(Folder / "out.png");
      const bool isWritten = WriteThumbnail(PathOf(copy), 64, PathOf("out.png"));
      ASSERT_EQ(exists(Folder / "out.png"), isWritten);
      ASSERT_EQ(base::ReadWholeFile(Folder / copy), bytes);
    }
}

TEST_F(PreviewTest, FitsASmallScreenAndCutsNoText) {
  testing::InEachLanguage([this] {
    for (const char* const file : {"red.zel", "blue.SVG", "bare.zel"}) {
      Handler = CreatePreviewHandler();
      Preview(file);
      testing::LookAt(file, Pane);
    }
  });
}

TEST_F(PreviewTest, TheContainerComesWithTheFirstWindowAndFollowsIt) {
  QWidget* container = nullptr;
  EXPECT_EQ(Handler->DoPreview(), S_OK);
  EXPECT_EQ(Handler->GetWindow(container), E_FAIL);
  EXPECT_EQ(Preview("red.zel").first, Qt::red);
  ASSERT_EQ(Handler->GetWindow(container), S_OK);
  {
    QWidget other;
    Handler->SetWindow(&other, {10, 20, 200, 200});
    EXPECT_EQ(container->parent(), &other);
    EXPECT_EQ(container->geometry(), QRect(10, 20, 200, 200));
  }
  EXPECT_EQ(Handler->Unload(), S_OK);
  EXPECT_EQ(Preview("red.zel").first, Qt::red);
}

TEST_F(PreviewTest, KeysGoToASiteThatHasAFrame) {
  struct TFrame : QObject, IPreviewHandlerFrame {
    TPreviewResult TranslateAccelerator(const QKeyEvent&) override { return S_OK; }
  } frame;
  const QKeyEvent key(QEvent::KeyPress, Qt::Key_Tab, {});
  const std::tuple<QObject*, TPreviewResult, TPreviewResult> kCases[] = {
      {nullptr, E_FAIL, S_FALSE}, {&Pane, E_NOINTERFACE, S_FALSE}, {&frame, S_OK, S_OK}};
  for (const auto& [site, asked, translated] : kCases) {
    Handler->SetSite(site);
    IPreviewHandlerFrame* found = nullptr;
    EXPECT_EQ(Handler->GetSite(found), asked);
    EXPECT_EQ(Handler->TranslateAccelerator(key), translated);
  }
}

TEST_F(PreviewTest, TheDesktopKnowsOurFilesAndGetsThumbnailsWhileWeAreRegistered) {
  const auto typeOf = [&](const std::string& name) {
    return RunShell(InFolder("gio info -a standard::content-type " + name));
  };
  base::WriteFileSafely(Folder / "disk.img", "\xEB\x3C\x90" + std::string(600, '\0'));
  const std::string disk = typeOf("disk.img");

  RunShell(InFolder("orvpreview --register USER"));
  EXPECT_THAT(typeOf("red.zel"), EndsWith(" application/x-zel-label\n"));
  EXPECT_THAT(typeOf("black.IMG"), EndsWith(" image/x-gem-img\n"));
  EXPECT_EQ(typeOf("disk.img"), disk);
  EXPECT_FALSE(exists(Folder / "all"));
  RunShell(
      InFolder("sed -n 's/^Exec=//p' user/thumbnailers/* | "
               "sed 's/%s %i %o/128 red.zel out.png/' | sh"));
  EXPECT_EQ(QImage(PathOf("out.png")).size(), QSize(128, 64));
  EXPECT_THROW(RunShell(InFolder("orvpreview --thumbnail 128 disk.zel no.png")), std::exception);

  RunShell(InFolder("orvpreview --unregister user"));
  EXPECT_THAT(typeOf("red.zel"), ::testing::Not(HasSubstr("x-zel-label")));
}

TEST_F(PreviewTest, ARegistrationThatFailsIsTakenBack) {
  RunShell(InFolder("mkdir all; touch all/applications"));
  EXPECT_THROW(RunShell(InFolder("orvpreview --register")), std::exception);
  EXPECT_EQ(RunShell(InFolder("find all -name 'orvpreview*'")), "");
}

}  // namespace
}  // namespace orv
