#include <gmock/gmock.h>

#include "drawing/testing/recording_surface.h"
#include "model/base/errors.h"
#include "model/document/parts/collection.h"
#include "model/document/parts/naming.h"
#include "model/testing/document_fixture.h"
#include "model/testing/sample_objects.h"

namespace orv::testing {
namespace {

struct TCountingItem : TzelBase {
  using TzelBase::Set;
  void DoChanged() override { ++Reports; }
  int Reports = 0;
};

TEST(ModelItem, ReportsOncePerOutermostBatchAndNeverOutsideOne) {
  TCountingItem item;
  int value = 0;
  item.Changed();
  item.EndUpdate();
  item.Set(value, 0);
  EXPECT_EQ(item.Reports, 0);
  {
    const TItemUpdate update(item);
    for (const int next : {1, 2, 3}) item.Set(value, next);
    EXPECT_EQ(item.Reports, 0);
  }
  EXPECT_EQ(item.Reports, 1);
}

TEST(ModelItem, KeepsTheLowBitsOfAStoredIdentifier) {
  TzelBase item;
  item.LoadFromXML(TParsed(R"(<o ID="4294967297"/>)"));
  item.LoadFromXML(TParsed(R"(<o ID="none"/>)"));
  EXPECT_EQ(XmlOf(item), R"(<o ID="1"/>)");
}

struct TCountingPart : TzelPersistent {
  void DoChanged() override { ++Reports; }
  int Reports = 0;
};

struct TItem : TzelCollectionItem {
  using TzelCollectionItem::TzelCollectionItem;
  void Assign(const TItem& source) { Value = source.Value; }
  int Value = 0;
};

TEST(Parts, ChangesClimbToTheOwnerAndWaitForItsBatch) {
  TCountingPart outer;
  TzelPersistent inner(&outer);
  {
    const TPartUpdate update(outer);
    inner.Changed();
    inner.Changed();
  }
  EXPECT_EQ(outer.Reports, 1);
  { const TPartUpdate empty(inner); }
  EXPECT_EQ(outer.Reports, 2);
  {
    const TPartNotifyLock lock(inner);
    const TPartUpdate update(inner);
  }
  EXPECT_EQ(outer.Reports, 2);
}

TEST(Parts, CollectionsMoveDeleteAndCopyTheirItems) {
  TzelCollection<TItem> source;
  for (const int value : {1, 2, 3, 4}) source.Add().Value = value;
  source.GetItem(0).SetIndex(2);
  source.Delete(3);
  EXPECT_THROW(source.Delete(3), EzelOutOfRange);

  TCountingPart owner;
  TzelCollection<TItem> copy(&owner);
  copy.Assign(source);
  std::vector<int> values;
  for (const TItem& item : copy.All()) values.push_back(item.Value);
  EXPECT_THAT(values, ::testing::ElementsAre(2, 3, 1));
  EXPECT_EQ(owner.Reports, 1);
}

TEST(RecordedChange, IsOneRecordWhateverItsSideEffectsAre) {
  TRecordingSurface surface;
  auto made = MakeShape<TSampleObject>();
  TSampleObject& object = *made;
  surface.Layer().Add(std::move(made));
  surface.Taken();
  int field = 0;
  SetRecorded(object, field, 1, "Field", [&] { object.SetSummary("too"); });
  SetRecorded(object, field, 1, "Field");
  EXPECT_EQ(surface.Taken(), "start:/0/Field undo:/0/Field layer changed: end:/0/Field");
  EXPECT_TRUE(object.ActionList().HavePropName("Field"));
}

TEST(Naming, RefusesWhatThePrinterCannotTake) {
  const QString longest(32, 'a');
  const std::pair<QString, QString> cases[] = {
      {"", "Name cannot be empty"},
      {longest + 'a', "Name '" + longest + "a' is too long"},
      {"1a", "First char of '1a' must be alpha"},
      {"a-b", "Name 'a-b' does not comply naming convention"},
      {longest, ""},
      {"Ä_1", ""}};
  for (const auto& [name, expected] : cases) {
    QString message;
    try {
      CheckForNameValidity(name);
    } catch (const EzelUniqueName& error) {
      message = error.Message();
    }
    EXPECT_EQ(message, expected);
  }
  EXPECT_EQ(DefaultPrefixOf("TzelBC_2of5Interleaved"), "Barcode");
}

}  // namespace
}  // namespace orv::testing
