#include "container/engine/pages/free_space.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "base/testing/temporary_root.h"
#include "container/engine/error.h"

namespace orv {
namespace {

class FreeSpaceTest : public ::testing::Test {
 protected:
  TPageFileManager Open(uint32_t mode, TContainerGeometry geometry = {}) {
    return {FFolder / "doc.zel", mode, "", "", "", false, geometry};
  }

  base::testing::TemporaryFolder FFolder;
  TIntegerArray FPages;
};

TEST_F(FreeSpaceTest, MixedRequestsShareAnExtentAndUniformOnesTakeOne) {
  {
    TPageFileManager file = Open(fmCreate);
    TFreeSpaceManager space(file);
    // Behind the header page lie the three bitmap pages.
    ASSERT_TRUE(space.GetPages(1, 1, false, FPages));
    EXPECT_EQ(FPages, TIntegerArray{4});
    EXPECT_EQ(file.Header.TOTALPageCount, 9);
    EXPECT_EQ(file.HostFile().Size(), 9 * 4096);
  }
  TPageFileManager file = Open(fmCreate);
  TFreeSpaceManager space(file);
  ASSERT_TRUE(space.GetPages(1, 1, true, FPages));
  EXPECT_EQ(FPages, TIntegerArray{9});
  EXPECT_EQ(file.Header.TOTALPageCount, 17);
  ASSERT_TRUE(space.GetPages(2, 10, false, FPages));  // next to a page of the same owner
  EXPECT_EQ(FPages, (TIntegerArray{10, 11}));
  EXPECT_EQ(space.GetFreePageCount(), 0);
  FPages = {9, 10, 11};
  space.FreePages(FPages);
  EXPECT_EQ(space.GetFreePageCount(), 8 * 4064);
  EXPECT_EQ(file.HostFile().Size(), 4 * 4096);
  EXPECT_EQ(file.Header.TOTALPageCount, 17);
}

TEST_F(FreeSpaceTest, SmallPagesNeedMoreBitmapPagesAndLoseNone) {
  // Each bitmap page covers 4,096 pages, so new bitmap pages are needed on the way.
  TIntegerArray all;
  {
    TPageFileManager file = Open(fmCreate, {.PageSize = 544});
    TFreeSpaceManager space(file);
    for (int i = 0; i < 300; ++i) {
      ASSERT_TRUE(space.GetPages(1 + i % 90, all.empty() ? 1 : all.back() + 1, i % 3 == 0, FPages));
      all.insert(all.end(), FPages.begin(), FPages.end());
    }
    EXPECT_GE(file.Header.PFSPageCount, 3);
  }
  std::ranges::sort(all);
  EXPECT_EQ(std::ranges::adjacent_find(all), all.end());
  TPageFileManager file = Open(fmOpenReadWrite);
  TFreeSpaceManager space(file);
  ASSERT_TRUE(space.GetPages(500, 1, false, FPages));
  for (const int32_t page : FPages) EXPECT_FALSE(std::ranges::binary_search(all, page));
  space.FreePages(FPages);
  space.FreePages(all);
  // The file ends with its last bitmap page.
  EXPECT_EQ(file.HostFile().Size(), (2 + (file.Header.PFSPageCount - 1) * 4096) * 544);
}

TEST_F(FreeSpaceTest, GivingBackNeverFreesBitmapPages) {
  TPageFileManager file = Open(fmCreate);
  TFreeSpaceManager space(file);
  ASSERT_TRUE(space.GetPages(5, 1, false, FPages));
  FPages = {-7, 0, 1, 2, 3, 4, 999};
  space.FreePages(FPages);
  ASSERT_TRUE(space.GetPages(1, 1, false, FPages));
  EXPECT_EQ(FPages, TIntegerArray{4});
}

TEST_F(FreeSpaceTest, RefusesMissingAndDamagedBitmaps) {
  {
    TPageFileManager file = Open(fmCreate);
    TFreeSpaceManager space(file);
    ASSERT_TRUE(space.GetPages(1, 1, false, FPages));
    file.HostFile().WriteAt(4096 + 1000, "?", 1);
  }
  TPageFileManager file = Open(fmOpenReadWrite);
  EXPECT_THROW(TFreeSpaceManager{file}, ESFSError);
  file.Header.PFSPageCount = 0;
  EXPECT_THROW(TFreeSpaceManager{file}, ESFSError);
}

}  // namespace
}  // namespace orv
