#include "drawing/pictures/picture_list.h"

#include <gtest/gtest.h>

namespace orv {
namespace {

TEST(PictureList, FindsByIndexAndByName) {
  TZWDePictureList list;
  list.Add().SetName("Logo");
  list.Add().SetName("LOGO");
  EXPECT_EQ(list.GetPicture(0), &list.Items(0).Picture());
  EXPECT_EQ(list.GetPicture("logo"), &list.Items(0).Picture());
  EXPECT_EQ(list.GetPicture(-1), nullptr);
  EXPECT_EQ(list.GetPicture(2), nullptr);
  EXPECT_EQ(list.GetPicture("none"), nullptr);
  EXPECT_EQ(list.Add().GetDisplayName(), "TZWDePictureListItem");
}

TEST(PictureList, TellsEachChangeOnce) {
  QList<TZWDePictureChangeAction> heard;
  TZWDePictureNotifier failing{[](auto&, auto) { throw std::runtime_error("control"); }};
  TZWDePictureNotifier notifier{[&](auto&, auto action) { heard += action; }};
  {
    TZWDePictureList list;
    TZWDePictureListItem& first = list.Add();
    TZWDePictureListItem& second = list.Add();
    list.RegisterNotifier(failing);
    list.RegisterNotifier(notifier);
    first.SetCaption("one");
    first.SetCaption("one");
    EXPECT_EQ(heard.size(), 1);
    first.Picture().SetImage(QImage(3, 3, QImage::Format_RGB32));
    EXPECT_EQ(heard.size(), 2);
    second.Assign(first);
    EXPECT_EQ(heard.size(), 3);
    EXPECT_EQ(second.Picture().Width(), 3);

    list.BeginUpdate();
    second.SetCaption("two");
    list.EndUpdate();
    EXPECT_EQ(heard.size(), 3);
    list.NotifyAll();
    EXPECT_EQ(heard.size(), 4);
    list.BeginUpdate();
  }
  EXPECT_EQ(heard.last(), TZWDePictureChangeAction::zwpcaDestroyed);
}

}  // namespace
}  // namespace orv
