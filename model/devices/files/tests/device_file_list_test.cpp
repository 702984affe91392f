#include "model/devices/files/device_file_list.h"

#include <gmock/gmock.h>

#include "common/testing/print_qt.h"
#include "model/base/errors.h"

namespace orv {
namespace {

using enum TzelQuillanFolder;
using ::testing::ElementsAre;

class FileList : public ::testing::Test {
 protected:
  FileList() {
    FFiles.Add({zelqfImages, "Logo", "img"});
    FFiles.Add({zelqfFonts, "Logo", "ttf"});
    FFiles.Add({zelqfImages, "Logo", "pcx"});
    FFiles.AddFont("Sent");
  }

  TzelDeviceFileList FFiles;
};

TEST_F(FileList, FindsInAnyCaseButDeletesTheLastOfExactlyThatName) {
  EXPECT_EQ(FFiles.FindFontByName("LOGO"), 1);
  EXPECT_EQ(FFiles.FindFontByName("Sent"), -1);
  FFiles.DeleteItem("LOGO", zelqfImages);
  FFiles.DeleteItem(4);
  EXPECT_EQ(FFiles.GetImageCount(), 2);
  FFiles.DeleteItem("Logo", zelqfImages);
  EXPECT_THAT(FFiles.GetIMGList(), ElementsAre("Logo.img"));
  EXPECT_THAT(FFiles.GetFolderList(zelqfMemory), ElementsAre("Sent.ttf"));
  EXPECT_THROW(FFiles.DeleteItem(-1), EzelOutOfRange);
}

TEST_F(FileList, CopiesAndComparesInOrder) {
  FFiles.SetChanged(true);
  TzelDeviceFileList copy;
  copy.Assign(FFiles);
  EXPECT_FALSE(copy.IsDifferent(&FFiles));
  copy.Add(copy.Items(0));
  copy.DeleteItem(0);
  EXPECT_TRUE(copy.IsDifferent(&FFiles));
  copy.Assign(FFiles, zelqfFonts);
  EXPECT_EQ(copy.Count(), 1);
  EXPECT_TRUE(copy.Changed());
}

}  // namespace
}  // namespace orv
