#include "container/datasets/client_data_set.h"

#include <gmock/gmock.h>

#include "common/testing/print_qt.h"
#include "container/datasets/error.h"

namespace orv {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

QStringList Column(TDataSet& dataSet, const QString& field) {
  QStringList texts;
  for (dataSet.First(); !dataSet.Eof(); dataSet.Next())
    texts << dataSet.FieldByName(field).AsString();
  return texts;
}

class ClientDataSetTest : public testing::Test {
 protected:
  ClientDataSetTest() {
    FFruits.CreateDataSet({{"Id", QMetaType::fromType<int>()},
                           {"Name", QMetaType::fromType<QString>()},
                           {"Kind", QMetaType::fromType<QString>()}});
    Add(1, "Apple", "pome");
    Add(2, "Plum", "stone");
    Add(3, "Pear", "pome");
  }

  void Add(int id, const QString& name, const QString& kind) {
    FFruits.Append();
    FFruits.SetFieldValues("id;name;kind", QVariantList{id, name, kind});
    FFruits.Post();
  }

  TClientDataSet FFruits;
};

TEST_F(ClientDataSetTest, TheEndsAreReachedByGoingBeyondThem) {
  FFruits.First();
  EXPECT_TRUE(FFruits.Bof());
  FFruits.MoveBy(2);
  EXPECT_FALSE(FFruits.Eof());
  FFruits.Next();
  EXPECT_TRUE(FFruits.Eof());
  EXPECT_EQ(FFruits.RecNo(), 3);
  FFruits.SetRecNo(2);
  EXPECT_EQ(FFruits.FieldValues("Name"), "Plum");
  EXPECT_FALSE(FFruits.Bof() || FFruits.Eof());
}

TEST_F(ClientDataSetTest, FindsRecordsByOneFieldOrSeveral) {
  FFruits.First();
  EXPECT_EQ(FFruits.Lookup("Kind;Id", QVariantList{"pome", "3"}, "Name"), QVariant("Pear"));
  EXPECT_EQ(FFruits.Lookup("Name", "plum", "Id"), std::nullopt);
  EXPECT_EQ(FFruits.RecNo(), 1);
  EXPECT_TRUE(FFruits.Locate("Name", "plum", Qt::CaseInsensitive));
  EXPECT_EQ(FFruits.RecNo(), 2);
  EXPECT_FALSE(FFruits.Locate("Name", "Fig"));
  EXPECT_EQ(FFruits.RecNo(), 2);
  EXPECT_THROW(FFruits.Locate("Colour", "red"), EDataSetError);
}

TEST_F(ClientDataSetTest, ACloneMovesAndFiltersAloneButSharesEveryChange) {
  TClientDataSet clone;
  clone.CloneCursor(FFruits);
  clone.SetFilter("Kind=pome");
  clone.SetFiltered(true);
  EXPECT_THAT(Column(clone, "Name"), ElementsAre("Apple", "Pear"));
  EXPECT_EQ(FFruits.RecordCount(), 3);

  FFruits.Locate("Name", "Plum");
  FFruits.Edit();
  FFruits.SetFieldValues("Kind", "pome");
  EXPECT_EQ(clone.RecordCount(), 2) << "not yet posted";
  FFruits.Post();
  EXPECT_THAT(Column(clone, "Name"), ElementsAre("Apple", "Plum", "Pear"));

  FFruits.Delete();
  Add(4, "Quince", "pome");
  EXPECT_THAT(Column(clone, "Name"), ElementsAre("Apple", "Pear", "Quince"));
  EXPECT_FALSE(clone.Locate("Id", 2));
  FFruits.Close();
  clone.Delete();
  EXPECT_THAT(Column(clone, "Name"), ElementsAre("Apple", "Pear"));
}

TEST_F(ClientDataSetTest, FiltersCompareNumbersAndTexts) {
  Add(10, "Fig tree", "12");
  const std::pair<const char*, std::vector<int>> cases[] = {
      {"Id >= 3", {3, 10}},
      {"Id <> 2 AND Name < 'Pear'", {1, 10}},
      {"Kind > 9 AND Kind < 100", {10}},
      {"Name LIKE 'p*' OR [Name] like '%G T%'", {2, 3, 10}},
      {"(Id = 3 OR Id = 1 OR Kind = pome) AND Name LIKE '*e*r'", {3}},
      {"Name LIKE 'pear*pear' OR Name LIKE plum", {2}}};
  FFruits.SetFiltered(true);
  for (const auto& [filter, ids] : cases) {
    FFruits.SetFilter(filter);
    std::vector<int> shown;
    for (const QString& id : Column(FFruits, "Id")) shown.push_back(id.toInt());
    EXPECT_EQ(shown, ids) << filter;
  }
}

TEST_F(ClientDataSetTest, MovingPostsWhatWasChanged) {
  // Simulates an editor control, which writes its text back before the dataset moves to another
  // record.
  FFruits.First();
  FFruits.BeforeScroll = [](TDataSet& dataSet) {
    dataSet.Edit();
    dataSet.SetFieldValues("Name", dataSet.FieldValues("Name").toString() + "!");
    dataSet.Post();
  };
  FFruits.Next();
  FFruits.BeforeScroll = nullptr;
  FFruits.Edit();
  FFruits.SetFieldValues("Name", "Damson");
  FFruits.Last();
  FFruits.Edit();
  FFruits.SetFieldValues("Name", "dropped");
  FFruits.Cancel();
  FFruits.Append();
  FFruits.First();
  EXPECT_THAT(Column(FFruits, "Name"), ElementsAre("Apple!", "Damson", "Pear"));
}

TEST_F(ClientDataSetTest, RefusesValuesAndChangesThatDoNotFit) {
  EXPECT_THROW(FFruits.SetFieldValues("Id", 7), EDataSetError) << "not in edit mode";
  FFruits.Edit();
  EXPECT_THROW(FFruits.SetFieldValues("Id", "seven"), EDataSetError);
  FFruits.SetFieldValues("Id", "");
  EXPECT_TRUE(FFruits.FieldValues("Id").isNull());
  FFruits.Cancel();
  FFruits.SetReadOnly(true);
  EXPECT_THROW(FFruits.Edit(), EDataSetError);
  EXPECT_THROW(FFruits.Delete(), EDataSetError);
}

// Records the events that a data link receives.
class TListener : public TDataLink {
 public:
  explicit TListener(QStringList& heard, bool visual = false) : TDataLink(visual), FHeard(heard) {}

 private:
  void ActiveChanged() override { FHeard << (Active() ? "opened" : "closed"); }
  void LayoutChanged() override { FHeard << "fields"; }
  void DataSetChanged() override { FHeard << "changed"; }
  void DataSetScrolled() override { FHeard << "scrolled"; }
  void RecordChanged(TField* field) override { FHeard << (field ? field->Name() : "record"); }

  QStringList& FHeard;
};

TEST_F(ClientDataSetTest, LinksHearOfChangesUnlessControlsAreDisabled) {
  QStringList heard;
  TListener link(heard);
  const auto take = [&] { return std::exchange(heard, {}); };
  {
    TDataSource source;
    source.SetDataSet(&FFruits);
    source.OnStateChange = [&](TDataSource& sender) {
      if (sender.State() == TDataSetState::Edit) heard << "editing";
    };
    link.SetDataSource(&source);
    EXPECT_THAT(take(), ElementsAre("fields", "opened"));
    FFruits.First();
    EXPECT_THAT(take(), ElementsAre("scrolled"));
    FFruits.Edit();
    FFruits.SetFieldValues("Name", "Fig");
    FFruits.Cancel();
    EXPECT_THAT(take(), ElementsAre("editing", "Name", "Name")) << "the old value is back";

    FFruits.DisableControls();
    FFruits.Next();
    FFruits.Delete();
    EXPECT_THAT(take(), IsEmpty());
    FFruits.EnableControls();
    EXPECT_THAT(take(), ElementsAre("changed"));
    FFruits.DisableControls();
    FFruits.Close();
    FFruits.Open();
    EXPECT_THAT(take(), ElementsAre("fields", "fields")) << "fields cannot wait";
    FFruits.EnableControls();
    EXPECT_THAT(take(), ElementsAre("opened"));
  }
  EXPECT_THAT(take(), ElementsAre("fields", "closed")) << "the source is gone";
  EXPECT_EQ(link.DataSource(), nullptr);
}

TEST_F(ClientDataSetTest, LinksOfVisualControlsComeLastAndMayLeaveMeanwhile) {
  QStringList heard;
  QStringList heardByVisual;
  TDataSource source;
  auto visual = std::make_unique<TListener>(heardByVisual, true);
  struct TRemover : TDataLink {
    std::unique_ptr<TListener>& Victim;
    explicit TRemover(std::unique_ptr<TListener>& victim) : Victim(victim) {}
    void DataSetScrolled() override { Victim.reset(); }
  } remover(visual);
  visual->SetDataSource(&source);
  remover.SetDataSource(&source);
  source.SetDataSet(&FFruits);
  heardByVisual.clear();
  FFruits.First();
  EXPECT_THAT(heardByVisual, IsEmpty());
}

}  // namespace
}  // namespace orv
