#include <QLabel>
#include <QLineEdit>
#include <QListWidget>
#include <QTabWidget>
#include <QTest>

#include "model/document/prompts/prompt.h"
#include "model/document/widgets/date_time.h"
#include "plugins/designer/properties/date_time/date_format.h"
#include "plugins/designer/properties/date_time/offsets_tab.h"
#include "plugins/designer/properties/tests/dialog_fixture.h"

namespace orv::testing {
namespace {

class DateSettings : public PropertiesTest {
 protected:
  // Returns the list of offsets, after opening its tab.
  QListWidget& Offsets() const {
    for (QTabWidget* const tabs : Dialog->findChildren<QTabWidget*>()) {
      if (!dynamic_cast<TOffsetsTab*>(tabs->widget(2))) continue;
      tabs->setCurrentIndex(2);
      return *tabs->widget(2)->findChild<QListWidget*>();
    }
    throw std::runtime_error("No offsets");
  }

  TzelDateTime& Date = Put<TzelDateTime>();
};

TEST(DateFormat, IsOneOfTheListOrACustomOne) {
  EXPECT_EQ(TDateFormat("dd/mm/yyyy").ListIndex(), 2);
  EXPECT_EQ(TDateFormat("dd/mm/yyyy").Custom(), "");
  TDateFormat format("yyyy-mm-dd");
  format.Append(TDateFormat::Quoted("it's"));
  EXPECT_EQ(format.InForce(), "yyyy-mm-dd'it''s'");
  format.Choose(9);
  format.Append(TDateFormat::Quoted(""));
  EXPECT_EQ(format.InForce(), "ISODate");
}

TEST_F(DateSettings, TheFirstButtonReplacesTheSystemFormatOfANewDate) {
  const TShapeDlgResult result = Make(TzelLayoutObject::zelDateTime, [&] {
    for (const char* const button : {"dd", "Add", "mm"}) Click(button);
    EXPECT_EQ(Dialog->findChild<QLabel*>("lExample")->text(),
              QDate::currentDate().toString("dd/MM"));
  });
  EXPECT_EQ(static_cast<TzelDateTime&>(*result.Object).GetDefaultFormat(), "dd'/'mm");
}

TEST_F(DateSettings, OffsetsAreFixedOrLinkedAndWrittenOnlyOnOK) {
  auto& weeks = Put<TzelPrompt>();
  weeks.SetDefaultText("2");
  Date.SetDefaultFormat("yyyymmdd");
  Editor.SetModified(false);
  const QString before = Xml();
  const auto setOffsets = [&] {
    Offsets().item(3)->setCheckState(Qt::Checked);
    Enter(Labelled(*Dialog, "Value"), 30);
    Offsets().item(6)->setCheckState(Qt::Checked);
    Enter(Labelled(*Offsets().parentWidget(), "Datasource"), true);
    WhenShown([&](QDialog&) { ChooseSource("Prompt1"); });
    Press(*Offsets().parentWidget(), "Link to datasource");
  };
  Edit(Date, setOffsets, false);
  EXPECT_EQ(Xml(), before);
  Edit(Date, setOffsets);
  EXPECT_EQ(Date.GetText(), QDate::currentDate().addDays(44).toString("yyyyMMdd"));
  EXPECT_EQ(weeks.GetClientCount(), 1);
  Editor.Undo();
  EXPECT_EQ(Xml().toStdString(), before.toStdString());
}

TEST_F(DateSettings, TakeNoKeysWhenTheDialogShowsAnotherObject) {
  const auto turnTo = [&](TDialogPage page) {
    auto* const tabs = Dialog->findChild<QTabWidget*>("PgControl1");
    tabs->setCurrentIndex(int(page));
    return tabs->currentWidget();
  };
  Edit(Date, [&] {
    ASSERT_TRUE(QTest::qWaitForWindowActive(Dialog));
    turnTo(TDialogPage::Datasource);
    Offsets().setFocus();
    turnTo(TDialogPage::General);
  });
  Edit(Put("TzelText"), [&] {
    ASSERT_TRUE(QTest::qWaitForWindowActive(Dialog));
    turnTo(TDialogPage::General)->findChild<QLineEdit*>()->setFocus();
    turnTo(TDialogPage::Datasource);
    EXPECT_TRUE(Dialog->focusWidget()->isVisible());
  });
}

TEST_F(DateSettings, TheFormatCanComeFromASource) {
  Put<TzelPrompt>().SetDefaultText("yyyy");
  Date.SetDefaultFormat("dd-mm");
  const auto link = [&](bool confirm) {
    WhenShown([&](QDialog&) { ChooseSource("Prompt1"); }, confirm);
    Click("Link to datasource");
  };
  Edit(Date, [&] { link(false); });
  EXPECT_EQ(Date.GetFormat(), "dd-mm");
  Edit(Date, [&] { link(true); });
  EXPECT_EQ(Date.GetText(), QString::number(QDate::currentDate().year()));
  Edit(Date, [&] { Click("Remove link"); });
  EXPECT_EQ(Date.VariantLink().GetDataBehavior(), TzelDataBehavior::zeldbNone);
}

}  // namespace
}  // namespace orv::testing
