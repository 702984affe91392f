#include "model/base/errors.h"
#include "model/testing/document_fixture.h"
#include "model/testing/sample_objects.h"

namespace orv::testing {
namespace {

using enum TzelDataBehavior;

class DataLinkTest : public DocumentTest {
 protected:
  DataLinkTest() { RegisterSampleObjects(); }

  // Creates texts of which each one shows the previous one.
  std::vector<TSampleText*> AddChain(int length) {
    std::vector<TSampleText*> chain;
    for (int i = 0; i < length; ++i) {
      chain.push_back(&Add<TSampleText>());
      if (i > 0) chain.back()->DataLink().SetVariable(chain[chain.size() - 2]);
    }
    return chain;
  }
};

TEST_F(DataLinkTest, ClientsFollowTheirWidgetThroughARunAlsoWhenItIsHidden) {
  auto& widget = Add<TSampleWidget>();
  widget.SetText("start");
  auto& text = Add<TSampleText>();
  auto& object = Add<TSampleObject>();
  text.DataLink().SetVariable(&widget);
  object.DataLink().SetVariable(&text);
  EXPECT_EQ(object.GetText(), "start");
  EXPECT_EQ(object.GetDataBehavior(), zeldbVariable);

  widget.SetVisible(false);
  Document.PrepareForPrinting(-1);
  EXPECT_EQ(object.GetText(), "0");
  Document.ComputeNextValue(-1, 1, 7, 2);
  EXPECT_EQ(object.GetText(), "5");
}

TEST_F(DataLinkTest, AClientHasOneSourceAndEitherSideMayEndFirst) {
  auto& first = Add<TSampleWidget>();
  auto& second = Add<TSampleWidget>();
  auto& object = Add<TSampleObject>();
  EXPECT_TRUE(first.RegisterClient(&object));
  EXPECT_FALSE(first.RegisterClient(&object));
  EXPECT_TRUE(second.RegisterClient(&object));
  EXPECT_EQ(first.GetClientCount(), 0);
  EXPECT_EQ(first.TimesLeftAlone, 1);
  EXPECT_EQ(IzelLinkedWidget::GetShape(second.GetClient(0)), &object);

  second.SetText("last");
  second.Destroy();
  EXPECT_EQ(object.GetDataBehavior(), zeldbNone);
  EXPECT_EQ(object.GetSourceText(), "last");

  object.DataLink().SetVariable(&first);
  object.Destroy();
  EXPECT_EQ(first.TimesLeftAlone, 2);
}

TEST_F(DataLinkTest, CyclesOfAnyLengthAreRefused) {
  const auto chain = AddChain(4);
  auto& widget = Add<TSampleWidget>();
  chain[0]->DataLink().SetVariable(&widget);
  for (TSampleText* const later : chain) {
    EXPECT_FALSE(chain[0]->DataLink().SetVariable(later));
    EXPECT_EQ(chain[0]->DataLink().Variable(), &widget);
  }
  EXPECT_THROW(chain[0]->RegisterClient(chain[0]), EzelRegisterClientSelf);
}

TEST_F(DataLinkTest, ACycleInAFileIsCutAndReported) {
  const auto chain = AddChain(3);
  Document.OnBeforeSave = [&](auto&, pugi::xml_node root, auto) {
    const pugi::xml_node link = root.select_node("Layer/os/o/DataLink").node();
    link.child("DLBehavior").text().set(1);
    xml::Write(link, "DLSID", chain[2]->ID());
  };
  const auto loaded = Reload();
  EXPECT_EQ(Errors, QStringList{EzelRegisterClientSelf().Message()});
  loaded->WidgetList().GetItem(2).SetText("round");
  EXPECT_EQ(loaded->WidgetList().GetItem(1).GetText(), "round");
}

TEST_F(DataLinkTest, AnEndlessChainFailsInsteadOfOverflowingTheStack) {
  EXPECT_THROW(AddChain(5000).front()->SetText("far"), EzelException);
}

TEST_F(DataLinkTest, AFileKeepsLinksButNotThoseToDeletedSources) {
  auto& object = Add<TSampleObject>();
  auto& orphan = Add<TSampleObject>();
  object.SetName("Object");
  orphan.SetName("Orphan");
  object.DataLink().SetVariable(&Add<TSampleWidget>());
  orphan.DataLink().SetVariable(&Add<TSampleWidget>());
  orphan.DataLink().Variable()->Destroy();

  const auto loaded = Reload();
  loaded->ComputeNextValue(-1, 1, 3, 0);
  EXPECT_EQ(Named<TSampleObject>(*loaded, "Object").GetText(), "3");
  EXPECT_FALSE(XmlOf(Named<TSampleObject>(*loaded, "Orphan")).contains("DLSID"));
}

TEST_F(DataLinkTest, ADialogsCopyListsTheClientsWithoutTakingThem) {
  auto& widget = Add<TSampleWidget>();
  auto& object = Add<TSampleObject>();
  object.DataLink().SetVariable(&widget);
  {
    const auto copy = MakeShape<TSampleWidget>();
    copy->Assign(widget);
    EXPECT_TRUE(copy->IsClient(object));
    copy->SetText("edited");
    EXPECT_EQ(object.GetText(), "");
    widget.Assign(*copy);
  }
  EXPECT_EQ(object.GetText(), "edited");
  EXPECT_EQ(widget.GetClientCount(), 1);
}

TEST_F(DataLinkTest, TheWidgetListKeepsOrderAndFindsTheLastMatch) {
  auto& first = Add<TSampleWidget>();
  auto& object = Add<TSampleObject>();
  auto& text = Add<TSampleText>();
  first.SetName("Serial");
  first.SetQuillanName("SN");
  TWidgetList& list = Document.WidgetList();
  EXPECT_EQ(list.Add(first), -1);
  list.SetItem(0, object);
  ASSERT_EQ(list.Count(), 2);
  EXPECT_EQ(list.FindWidgetByName("serial"), nullptr);
  EXPECT_EQ(list.FindWidgetByQuillanName("SN"), &first);
  EXPECT_EQ(list.GetList<TSampleText>(), std::vector{&text});

  const uint32_t formerID = text.ID();
  text.AssignID(object);
  EXPECT_EQ(list.FindWidgetByID(formerID), nullptr);
  EXPECT_EQ(list.FindWidgetByID(object.ID()), &text);
}

}  // namespace
}  // namespace orv::testing
