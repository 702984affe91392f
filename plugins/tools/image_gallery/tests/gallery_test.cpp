#include <gmock/gmock.h>

#include <QComboBox>
#include <QLabel>
#include <QListView>
#include <QScrollBar>

#include "base/installed_folder.h"
#include "base/safe_file.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "common/testing/dialog_driver.h"
#include "host/testing/host_fixture.h"
#include "packages/framework/testing/window_review.h"
#include "plugins/tools/image_gallery/gallery_plugin.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using GalleryTest = HostTest;

QStringList Listed(const QListView& list) {
  QStringList names;
  for (int row = 0; row < list.model()->rowCount(); ++row)
    names += list.model()->index(row, 0).data().toString();
  return names;
}

TEST_F(GalleryTest, ListsAFoldersPicturesByTypeAndKeepsTheOneThatWasConfirmed) {
  auto& gallery = Add<TzelImageGallery>();
  Start();
  const QDir folder(TzelSystemFolders().GetZelGalleryPath());
  folder.mkpath("below");
  QImage picture(30, 20, QImage::Format_RGB32);
  picture.fill(Qt::red);
  for (const char* name : {"b.BMP", "c.jpg", "below/d.bmp"}) picture.save(folder.filePath(name));
  base::WriteFileSafely(HostPath(folder.filePath("a.gif")), "damaged");

  UseDialog([&] { EXPECT_EQ(gallery.StartWizard(), TModalResult::mrOk); },
            [&](QDialog& window) {
              auto& list = *window.findChild<QListView*>("ilbGallery");
              EXPECT_THAT(Listed(list), ElementsAre("a.gif", "b.BMP", "c.jpg"));
              auto& type = *window.findChild<QComboBox*>();
              type.setCurrentText("Bitmaps (*.bmp)");
              EXPECT_THAT(Listed(list), ElementsAre("b.BMP"));
              EXPECT_TRUE(window.findChild<QLabel*>("information")->text().contains("30 x 20"));
              const QPoint middle = list.visualRect(list.currentIndex()).center();
              QTest::mouseClick(list.viewport(), Qt::LeftButton, {}, middle);
              QTest::mouseDClick(list.viewport(), Qt::LeftButton, {}, middle);
              EXPECT_EQ(list.grab().toImage().pixelColor(list.rect().center()), Qt::red);
              window.accept();
            });
  UseDialog([&] { EXPECT_EQ(gallery.StartWizard(), TModalResult::mrCancel); },
            [](QDialog& window) { window.findChild<QComboBox*>()->setCurrentIndex(0); });
  EXPECT_EQ(gallery.GetPictureFilename(), folder.filePath("b.BMP"));
}

TEST_F(GalleryTest, ADragScrollsAndKeepsTheSelectionAndNewFilesShowAtTheNextStart) {
  QImage picture(30, 20, QImage::Format_RGB32);
  picture.fill(Qt::red);
  const auto add = [&](int number) {
    picture.save(FromHostPath(Root / (std::to_string(number) + ".png")));
  };
  for (int number = 10; number < 50; ++number) add(number);
  TfrmImageGallery window(FromHostPath(Root.Path()), nullptr);
  window.show();
  QCoreApplication::processEvents();
  auto& list = *window.findChild<QListView*>("ilbGallery");
  QTest::mouseClick(list.viewport(), Qt::LeftButton, {},
                    list.visualRect(list.model()->index(1, 0)).center());

  QTest::mousePress(list.viewport(), Qt::LeftButton, {}, {50, 300});
  QTest::mouseMove(list.viewport(), {50, 100});
  QTest::mouseRelease(list.viewport(), Qt::LeftButton, {}, {50, 100});
  EXPECT_EQ(list.verticalScrollBar()->value(), 200);

  window.hide();
  add(0);
  window.show();
  EXPECT_EQ(Listed(list).front(), "0.png");
  EXPECT_EQ(window.SelectedFile(), FromHostPath(Root / "11.png"));
}

TEST_F(GalleryTest, EveryShippedMarkHasInk) {
  const QFileInfoList marks =
      QDir(FromHostPath(base::InstalledFolder() / "Gallery")).entryInfoList(QDir::Files);
  EXPECT_GE(marks.size(), 30);
  for (const QFileInfo& mark : marks) {
    const QImage grey =
        ReadPicture(mark.filePath(), {100, 100}).Image.convertToFormat(QImage::Format_Grayscale8);
    EXPECT_GT(std::count(grey.bits(), grey.bits() + grey.sizeInBytes(), 0), 100)
        << qPrintable(mark.fileName());
  }
}

TEST_F(GalleryTest, FitsASmallScreenAndCutsNoText) {
  InEachLanguage([] {
    TfrmImageGallery window(FromHostPath(base::InstalledFolder() / "Gallery"), nullptr);
    window.show();
    QTest::qWait(300);  // time for loading the thumbnails
    LookAt("gallery", window);
  });
}

TEST(FileSize, IsToldInTheLargestUnit) {
  EXPECT_EQ(FileSizeText(1023), "1023 Bytes");
  EXPECT_EQ(FileSizeText(1536), QLocale::system().toString(1.5) + " KB");
  EXPECT_EQ(FileSizeText(1'572'864), "1 MB");
}

}  // namespace
}  // namespace orv::testing
